/*
 * Reports the job by name through engine::Pending() and places no letter.
 */
#include "game/jobs/LetterJobs.h"

#include "engine/platform/Log.h"

engine::Routine Jobs::PlaceAdvertLetter() {
  engine::Pending("Jobs.PlaceAdvertLetter");
  co_return;
}

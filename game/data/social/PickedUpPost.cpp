/*
 * Defines the one shared slot, which starts with number 0 and no post.
 */
#include "game/data/social/PickedUpPost.h"

PickedUpPost PickedUpPost::Last;

# Packs assets/ into the archives that the client reads.

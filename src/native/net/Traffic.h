// What has gone over the line to the game server. The server answers in order: a ping behind a request tells, by its
// own answer, when all that the request brought about has arrived.
#pragma once

struct Traffic {
    int sent = 0;             // requests, pings too
    int pings = 0;            // of these
    int awaitedPings = 0;     // sent, not answered and not given up
    int unansweredPings = 0;  // also those given up: their answers may still come

    int answeredPings() const { return pings - unansweredPings; }
};
const Traffic &traffic();

/*
 * Turns ids into their names by including Protocol.def inside a switch, with a macro that makes
 * each entry a case returning its own identifier as text. The names are literals, so nobody has to
 * free them, and two entries of one list can't share an id, because duplicate cases don't compile.
 */
#include "native/net/Protocol.h"

const char *NetProtocol::name(int message) {
    switch (message) {
#define MESSAGE(name, id) \
    case id:              \
        return #name;
#include "native/net/Protocol.def"
    }
    return "unknown";
}

const char *scriptmsg::messageName(int message) {
    switch (message) {
#define SCRIPT_MESSAGE(name, id) \
    case id:                     \
        return #name;
#include "native/net/Protocol.def"
    }
    return "unknown";
}

const char *scriptmsg::requestName(int request) {
    switch (request) {
#define SCRIPT_REQUEST(name, id) \
    case id:                     \
        return #name;
#include "native/net/Protocol.def"
    }
    return "unknown";
}

const char *EventProtocol::name(int event) {
    switch (event) {
#define EVENT(name, id) \
    case id:            \
        return #name;
#include "native/net/Protocol.def"
    }
    return "unknown";
}

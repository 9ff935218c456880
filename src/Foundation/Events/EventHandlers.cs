namespace BobbleRally;

// A handler takes as much of an event as it wants to know: of a value or of a text, and with either what comes with it.
public delegate void Handler0();
public delegate void Handler1(Enum code);
public delegate void Handler2(Enum code, object? parameter);
public delegate void HandlerString1(string text);
public delegate void HandlerString2(string text, object? parameter);

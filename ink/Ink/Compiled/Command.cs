namespace Ink;

/// <summary>The opcodes. The comment after each names its operand.</summary>
internal enum Command : byte
{
    // Control flow
    Enter, // container: falling into it counts as a visit
    Skip, // address: jumps over the named children that follow a container's own content
    RunOut, // the container's content has ended and nothing follows
    Divert, // place
    DivertIf, // place: pops the condition
    DivertToValue, // pops the place
    Tunnel, // place
    TunnelToValue,
    Function, // place
    FunctionInValue,
    External, // external call
    ReturnFromTunnel,
    ReturnFromFunction,
    Fork, // address: the code up to it runs as a new thread, then this thread continues there
    Done,
    End,
    Offer, // choice point

    // Printing
    Print, // text
    BreakLine,
    Glue,
    PrintValue,
    BeginTag,
    EndTag,
    BeginText,
    EndText,

    // Values
    PushConstant, // constant
    PushList, // constant: a copy, because the host may change it
    PushGlobal, // global
    PushTemporary, // name
    PushReference, // name: to the temporary variable
    SetGlobal, // global
    SetTemporary, // name
    DeclareTemporary, // name
    Drop,
    Duplicate,
    Calculate, // binary operator
    Convert, // unary operator

    // Story queries
    PushVisits, // container
    PushVisitsBefore, // container: not counting the present visit
    PushVisitsOfTarget,
    PushTurnsSinceTarget,
    PushTurn,
    PushChoiceCount,

    // Randomness and lists
    Shuffle, // a number that is different for every sequence
    Random,
    SeedRandom,
    RandomItem,
    ItemWithValue,
    ListRange,
}

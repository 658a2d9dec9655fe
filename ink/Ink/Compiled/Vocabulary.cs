/*
 * Maps command words to finished instructions, which StoryReader.ReadWord copies into the code.
 * Words that need the current container, the linker or the layout's state are handled by the
 * switch in ReadWord before it looks here, so an entry for one of them would have no effect.
 */
namespace Ink;

/// <summary>The keywords of the compiled format and their meanings.</summary>
internal static class Vocabulary
{
    /// <summary>
    /// Lookup is case-sensitive. These are words that stand alone as strings; the same text as a
    /// property name means something else, as "*" multiplies here but marks a choice point in
    /// ReadObject. A repeated key would silently replace the earlier entry.
    /// </summary>
    public static readonly Dictionary<string, Instruction> Words = new()
    {
        ["out"] = new(Command.PrintValue),
        ["<>"] = new(Command.Glue),
        ["#"] = new(Command.BeginTag),
        ["/#"] = new(Command.EndTag),

        ["pop"] = new(Command.Drop),
        ["du"] = new(Command.Duplicate),

        ["done"] = new(Command.Done),
        ["end"] = new(Command.End),
        ["->->"] = new(Command.ReturnFromTunnel),
        ["~ret"] = new(Command.ReturnFromFunction),

        ["choiceCnt"] = new(Command.PushChoiceCount),
        ["turn"] = new(Command.PushTurn),
        ["turns"] = new(Command.PushTurnsSinceTarget),
        ["readc"] = new(Command.PushVisitsOfTarget),

        ["rnd"] = new(Command.Random),
        ["srnd"] = new(Command.SeedRandom),
        ["lrnd"] = new(Command.RandomItem),
        ["listInt"] = new(Command.ItemWithValue),
        ["range"] = new(Command.ListRange),

        ["+"] = Calculate(Operator.Add),
        ["-"] = Calculate(Operator.Subtract),
        ["*"] = Calculate(Operator.Multiply),
        ["/"] = Calculate(Operator.Divide),
        ["%"] = Calculate(Operator.Remainder),
        ["MIN"] = Calculate(Operator.Minimum),
        ["MAX"] = Calculate(Operator.Maximum),
        ["POW"] = Calculate(Operator.Power),
        ["=="] = Calculate(Operator.Equal),
        ["!="] = Calculate(Operator.NotEqual),
        ["<"] = Calculate(Operator.Less),
        [">"] = Calculate(Operator.Greater),
        ["<="] = Calculate(Operator.LessOrEqual),
        [">="] = Calculate(Operator.GreaterOrEqual),
        ["&&"] = Calculate(Operator.And),
        ["||"] = Calculate(Operator.Or),
        ["?"] = Calculate(Operator.Has),
        ["!?"] = Calculate(Operator.HasNot),
        ["L^"] = Calculate(Operator.Intersect),

        ["_"] = Convert(Operator.Negate),
        ["!"] = Convert(Operator.Not),
        ["INT"] = Convert(Operator.Int),
        ["FLOAT"] = Convert(Operator.Float),
        ["FLOOR"] = Convert(Operator.Floor),
        ["CEILING"] = Convert(Operator.Ceiling),
        ["LIST_MIN"] = Convert(Operator.ListMinimum),
        ["LIST_MAX"] = Convert(Operator.ListMaximum),
        ["LIST_ALL"] = Convert(Operator.ListAll),
        ["LIST_COUNT"] = Convert(Operator.ListCount),
        ["LIST_VALUE"] = Convert(Operator.ListValue),
        ["LIST_INVERT"] = Convert(Operator.ListInvert),
    };

    /// <summary>
    /// For operators with a left and a right operand. The operator travels as the instruction's
    /// number: "+" becomes Calculate with (int)Operator.Add.
    /// </summary>
    private static Instruction Calculate(Operator what) => new(Command.Calculate, (int)what);

    /// <summary>
    /// For operators with one operand. ListOperators has separate overloads for one and two
    /// operands, and each rejects operators it does not list.
    /// </summary>
    private static Instruction Convert(Operator what) => new(Command.Convert, (int)what);
}

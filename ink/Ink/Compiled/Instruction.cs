namespace Ink;

/// <summary>One step of a story: what to do, and a number that says with what.</summary>
internal readonly record struct Instruction(Command Command, int Operand = 0);

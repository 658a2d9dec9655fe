namespace Ink;

/// <summary>One bytecode instruction: an opcode and its operand.</summary>
internal readonly record struct Instruction(Command Command, int Operand = 0);

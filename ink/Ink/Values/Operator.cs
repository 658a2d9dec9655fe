/*
 * Lists the operations that the two overloads of Operators.Apply switch on; the operand kinds then
 * decide which rule, if any, applies to them.
 */
namespace Ink;

/// <summary>The operators of expressions: binary first, then unary.</summary>
internal enum Operator
{
    Add,
    Subtract,
    Multiply,
    Divide,
    Remainder,
    Minimum,
    Maximum,
    Power,
    Equal,
    NotEqual,
    Less,
    Greater,
    LessOrEqual,
    GreaterOrEqual,
    And,
    Or,
    Has,
    HasNot,
    Intersect,

    Negate,
    Not,
    Int,
    Float,
    Floor,
    Ceiling,
    ListMinimum,
    ListMaximum,
    ListAll,
    ListCount,
    ListValue,
    ListInvert,
}

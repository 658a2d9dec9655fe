namespace Ferrow;

public sealed class AnimatorController : FerrowObject
{
}

/*
 * Says what a touch did this frame; Ended and Canceled are final.
 */
namespace Ferrow;

public enum TouchPhase
{
    Began,
    Moved,
    Stationary,
    Ended,
    Canceled,
}

using System.Diagnostics.CodeAnalysis;

namespace Ferrow;

/// <summary>The events of an animation, sorted by time.</summary>
internal sealed class EventSchedule<T>(IEnumerable<(double Time, T It)> events)
{
    /// <summary>
    /// The most events per frame, so that a clip that loops a million times in one frame cannot stall the game. The rest follow
    /// in later frames.
    /// </summary>
    public const int MaxPerFrame = 1000;

    private readonly (double Time, T It)[] _events = [.. events.OrderBy(static it => it.Time)];

    /// <summary>A playback position. It returns each event once per loop, in order, however large the time step.</summary>
    public struct Cursor
    {
        private long _round;
        private int _next;

        /// <summary>Seeks without raising events; an event exactly at that time is still due.</summary>
        public void JumpTo(EventSchedule<T> line, double time, double roundLength)
        {
            _round = roundLength > 0 ? (long)(time / roundLength) : 0;
            _next = 0;
            while (_next < line._events.Length && TimeOfNext(line, roundLength) < time)
                _next++;
        }

        /// <summary>Takes the next event up to this time. A round length of 0 means no looping.</summary>
        public bool TryTake(EventSchedule<T> line, double time, double roundLength, [MaybeNullWhen(false)] out T it)
        {
            it = default;
            if (line._events.Length == 0)
                return false;
            if (_next == line._events.Length)
            {
                if (roundLength <= 0)
                    return false;
                _next = 0;
                _round = _round + 1;
            }
            if (TimeOfNext(line, roundLength) > time)
                return false;
            it = line._events[_next++].It;
            return true;
        }

        private readonly double TimeOfNext(EventSchedule<T> line, double roundLength) =>
            _round * roundLength + line._events[_next].Time;
    }
}

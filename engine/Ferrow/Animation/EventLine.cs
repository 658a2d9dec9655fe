using System.Diagnostics.CodeAnalysis;

namespace Ferrow;

/// <summary>Things that happen at certain times of a movement, in order of time.</summary>
internal sealed class EventLine<T>(IEnumerable<(double Time, T It)> events)
{
    /// <summary>A clip that goes round a million times in a frame must not keep the game busy with telling it all: the rest waits.</summary>
    public const int MostAtOnce = 1000;

    private readonly (double Time, T It)[] _events = [.. events.OrderBy(static it => it.Time)];

    /// <summary>
    /// A place on the line. It hands out each event once per round, in order, however far time has moved on at once.
    /// </summary>
    public struct Cursor
    {
        private long _round;
        private int _next;

        /// <summary>Goes to a time without any event; what lies exactly there is still to come.</summary>
        public void JumpTo(EventLine<T> line, double time, double roundLength)
        {
            _round = roundLength > 0 ? (long)(time / roundLength) : 0;
            _next = 0;
            while (_next < line._events.Length && TimeOfNext(line, roundLength) < time)
                _next++;
        }

        /// <summary>The next event up to this time. Rounds of length 0: the line does not repeat.</summary>
        public bool TryTake(EventLine<T> line, double time, double roundLength, [MaybeNullWhen(false)] out T it)
        {
            it = default;
            if (line._events.Length == 0)
                return false;
            if (_next == line._events.Length)
            {
                if (roundLength <= 0)
                    return false;
                (_next, _round) = (0, _round + 1);
            }
            if (TimeOfNext(line, roundLength) > time)
                return false;
            it = line._events[_next++].It;
            return true;
        }

        private readonly double TimeOfNext(EventLine<T> line, double roundLength) =>
            _round * roundLength + line._events[_next].Time;
    }
}

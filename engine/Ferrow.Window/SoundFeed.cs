using Microsoft.Xna.Framework.Audio;

namespace Ferrow.Window;

/// <summary>Keeps the audio device's queue filled slightly ahead of playback. Without a device the game runs silently.</summary>
internal sealed class SoundFeed : IDisposable
{
    private const int BuffersAhead = 4;
    private const int BuffersAheadOfScene = 15; // 300 ms: too late for the sound of a click, but not at a door
    private const int SamplesPerBuffer = 960; // 20 ms: four buffers cover one slow frame
    private const int SceneMilliseconds = 500; // the first frames of a scene are slow as well
    private const int CalmMilliseconds = 30_000; // without a slow frame, until the usual queue is trusted again

    private readonly DynamicSoundEffectInstance? _device;
    private readonly float[] _mixed = new float[SamplesPerBuffer * 2];
    private readonly byte[] _bytes = new byte[SamplesPerBuffer * 4];
    private int _buffersAhead = BuffersAhead;
    private int _queued; // after the last feeding
    private long _calmFrom;
    private long _sceneEnd;
    private bool _isSilent;
    private bool _wasSilent; // in the last buffer

    public SoundFeed()
    {
        try
        {
            _device = new DynamicSoundEffectInstance(Audio.Rate, AudioChannels.Stereo);
            _device.Play();
            GameRun.Current.Sound.IsFedByDevice = true;
            GameRun.Current.Sound.BeforeLongFrame = FeedAheadOfScene;
        }
        catch (Exception exception) when (exception is NoAudioHardwareException or DllNotFoundException)
        {
            Log.Info("No sound device was found: the game plays without sound.");
            _device = null;
        }
    }

    /// <summary>Tops the queue up. A long frame may call it several times.</summary>
    public void Feed(bool isSilent)
    {
        if (_device is null)
            return;
        _isSilent = isSilent;
        // MonoGame counts played buffers as pending until this runs, which by itself it does once a frame.
        Microsoft.Xna.Framework.FrameworkDispatcher.Update();
        AdaptToSlowFrames(_device.PendingBufferCount);
        int buffersAhead = Environment.TickCount64 < _sceneEnd ? BuffersAheadOfScene : _buffersAhead;
        while (_device.PendingBufferCount < buffersAhead)
        {
            if (isSilent && _wasSilent)
                Array.Clear(_mixed);
            else
                Audio.Mix(_mixed);
            if (isSilent != _wasSilent)
                Fade(isSilent);
            _wasSilent = isSilent;
            for (int i = 0; i < _mixed.Length; i++)
                BitConverter.TryWriteBytes(_bytes.AsSpan(i * 2), (short)(Math.Clamp(_mixed[i], -1, 1) * short.MaxValue));
            _device.SubmitBuffer(_bytes);
        }
        _queued = _device.PendingBufferCount;
    }

    public void Dispose() => _device?.Dispose();

    /// <summary>Lets the buffer fade out or in, since a sound that is cut in mid-wave clicks.</summary>
    private void Fade(bool fadesOut)
    {
        for (int i = 0; i < _mixed.Length; i++)
        {
            float share = (float)i / _mixed.Length;
            _mixed[i] *= fadesOut ? 1 - share : share;
        }
    }

    /// <summary>
    /// Queues more once the queue has run dry, since a slow computer would have the same gap again and again. That makes every
    /// sound a little late, so it ends when the usual queue has been enough for a while.
    /// </summary>
    private void AdaptToSlowFrames(int pending)
    {
        long now = Environment.TickCount64;
        bool wasSlow = _queued - pending >= BuffersAhead;
        // The longer queue of a scene change may run dry too, but that says nothing about the frames of play.
        if (wasSlow && pending == 0 && _queued <= _buffersAhead)
            _buffersAhead = Math.Min(_buffersAhead * 2, BuffersAheadOfScene);
        if (wasSlow)
            _calmFrom = now + CalmMilliseconds;
        else if (now > _calmFrom)
            _buffersAhead = BuffersAhead;
    }

    private void FeedAheadOfScene()
    {
        _sceneEnd = Environment.TickCount64 + SceneMilliseconds;
        Feed(_isSilent);
    }
}

namespace Ferrow;

/// <summary>
/// Decodes a video on the thread pool, one frame ahead of the one shown. The main thread never waits for it: when decoding
/// falls behind, frames are dropped. The first job indexes the file; every later one decodes a frame into the back buffer.
/// </summary>
internal sealed class VideoDecoder : IThreadPoolWorkItem
{
    private const int NoFrame = -1;

    private readonly string _path;

    // These belong to the worker while _isBusy is set, and to the main thread otherwise.
    private AviFile? _file;
    private (int Width, int Height) _size;
    private byte[] _jpeg = [];
    private uint[] _backBuffer = [];
    private uint[] _firstFrontBuffer = [];
    private int _frameInBackBuffer = NoFrame;
    private string? _error;

    private volatile bool _isBusy;

    public VideoDecoder(string path)
    {
        _path = path;
        StartJob();
    }

    /// <summary>Why decoding has ended for good; null while all is well.</summary>
    public string? Error => _isBusy ? null : _error;

    /// <summary>Null until the file is indexed.</summary>
    public AviFile? File { get; private set; }

    /// <summary>Null until the file is indexed.</summary>
    public Texture? Texture { get; private set; }

    /// <summary>The frame that <see cref="Texture"/> holds.</summary>
    public int ShownFrame { get; private set; } = NoFrame;

    /// <summary>Publishes <see cref="File"/> and <see cref="Texture"/> once the first job is done.</summary>
    public bool TryOpen()
    {
        if (File is null && !_isBusy && _error is null)
        {
            File = _file;
            Texture = Texture.ForStreaming(_size.Width, _firstFrontBuffer);
        }
        return File is not null;
    }

    /// <summary>Shows the newest decoded frame unless the wanted one is showing, and orders the one that is needed next.</summary>
    public void Show(int wanted)
    {
        if (_isBusy || _error is not null)
            return;
        if (ShownFrame != wanted && _frameInBackBuffer != NoFrame)
        {
            Texture!.SwapPixels(ref _backBuffer);
            ShownFrame = _frameInBackBuffer;
            _frameInBackBuffer = NoFrame;
        }

        int needed = ShownFrame == wanted ? (wanted + 1) % File!.FrameCount : wanted;
        if (_frameInBackBuffer == needed)
            return;
        _frameInBackBuffer = needed;
        StartJob();
    }

    void IThreadPoolWorkItem.Execute()
    {
        try
        {
            if (_file is null)
                Open();
            else
                ImageFile.DecodeFrame(_file.ReadFrame(_frameInBackBuffer, ref _jpeg), _size, _backBuffer);
        }
        catch (Exception exception)
        {
            _error = exception.Message;
        }
        _isBusy = false;
    }

    private void StartJob()
    {
        _isBusy = true;
        ThreadPool.UnsafeQueueUserWorkItem(this, preferLocal: false);
    }

    private void Open()
    {
        _file = new AviFile(_path);
        ArraySegment<byte> first = _file.ReadFrame(0, ref _jpeg);
        if (first is not [0xFF, 0xD8, ..])
            throw new InvalidDataException("its frames are no JPEG pictures; encode it as Motion JPEG");
        _size = ImageHeader.Read(new MemoryStream(first.Array!, first.Offset, first.Count));
        if (_size.Height <= _file.Height / 2)
            throw new NotSupportedException(
                "it is interlaced; convert it: ffmpeg -i old.avi -vf yadif -an -c:v mjpeg -q:v 4 new.avi"
            );
        _backBuffer = new uint[_size.Width * _size.Height];
        _firstFrontBuffer = new uint[_backBuffer.Length];
    }
}

namespace Ferrow;

/// <summary>
/// A Motion-JPEG AVI file; its sound, if any, is the .ogg of the same name. The file is opened only when a
/// <see cref="VideoPlayer"/> prepares it, and is streamed from disk.
/// </summary>
/// <example>ffmpeg -i Intro.mp4 -an -c:v mjpeg -q:v 4 Intro.avi -vn -ac 2 -c:a libvorbis Intro.ogg</example>
public sealed class VideoClip : FerrowObject
{
    internal VideoClip(AssetFile file)
    {
        FileName = file.Name;
        PathOnDisk = GameRun.Current.Content.FullPath(file.Name);
        Sound = (AudioClip?)GameRun.Current.Assets.Find(file.Path, typeof(AudioClip));
    }

    /// <summary>The file as errors call it: "Videos/Intro.avi".</summary>
    internal string FileName { get; }
    internal string PathOnDisk { get; }
    internal AudioClip? Sound { get; }
}

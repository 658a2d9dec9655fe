/*
 * Checks how lip-sync shapes are made and how they move a face. The theory asks the dialog for its
 * shape list directly, while the two facts start a line and let the game run, reading the mouth
 * texture or the jaw afterwards. The phoneme table set in the constructor gives the frame numbers:
 * a shape's frame is the index of its entry.
 */
namespace TLW.Tests;

public sealed class LipSyncTests : StudioTest
{
    public LipSyncTests() => Manager.phonemes = ["B", "M/P", "A/E/AH", "EA"];

    /// <summary>
    /// In the first case tags and tokens leave "Mea e ", so a letter takes 0.5 s. M is entry 1 at
    /// 0; "ea" is matched as the pair in entry 3 at 0.5, across the removed token; the last e is
    /// letter 4, so entry 2 at 2 s.
    /// </summary>
    [Theory]
    [InlineData(LipSyncMode.FromSpeechText, "<b>Me[wait]a e</b> ", "0@0 1@0 3@0.5 2@2")] // 6 letters over 3 s
    [InlineData(LipSyncMode.ReadPamelaFile, "Pamela", "0@0 1@0.5 2@1")]
    [InlineData(LipSyncMode.ReadSapiFile, "Sapi", "0@0 1@0.5 0@1")]
    [InlineData(LipSyncMode.ReadPapagayoFile, "Papagayo", "0@0 1@0.5 2@1")]
    [InlineData(LipSyncMode.Salsa2D, "Ma", "0@0")]
    public void Shapes_come_from_the_text_or_a_file_in_the_order_of_their_times(LipSyncMode mode, string source, string expected)
    {
        Manager.lipSyncMode = mode;
        TextAsset? file = Assets.Find<TextAsset>($"Speech/{source}");
        List<LipSyncShape> shapes = Dialog.GenerateLipSyncShapes(mode, 1, Ann, "", source, Clip("Three"), file);
        // Shape times are absolute game times, hence the subtraction of Time.Now.
        Assert.Equal(
            expected,
            string.Join(' ', shapes.Select(it => $"{it.frame}@{SaveText.Of(MathF.Round(it.timeIndex - Time.Now, 2))}"))
        );
    }

    [Fact]
    public void The_mouth_texture_follows_the_line_and_closes_after_it()
    {
        Manager.lipSyncMode = LipSyncMode.FromSpeechText;
        Manager.lipSyncOutput = LipSyncOutput.GameObjectTexture;
        LipSyncTexture mouth = Ann.GameObject.Get<LipSyncTexture>()!;
        mouth.textures = [new Texture(1, 1), new Texture(1, 1)];
        Material shared = new();
        MeshRenderer face = new GameObject("Face").Add<MeshRenderer>();
        // Both slots share one material, so the last assertion shows that the texture went to a
        // material of the slot's own.
        face.Materials = [shared, shared];
        mouth.skinnedMeshRenderer = face;
        mouth.materialIndex = 1;
        Dialog.StartDialog(Ann, "Hmm");
        Run.Seconds(0.3f);
        Assert.Same(mouth.textures[1], face.Materials[1]!.Texture);
        Run.Seconds(1);
        Assert.Same(mouth.textures[0], face.Materials[1]!.Texture);
        Assert.Null(shared.Texture);
    }

    [Fact]
    public void The_jaw_opens_only_while_the_voice_is_heard()
    {
        Transform jaw = new GameObject("Jaw").Transform;
        AutoLipSync lipSync = Ann.GameObject.Add<AutoLipSync>();
        lipSync.jawBone = jaw;
        lipSync.coordinateToAffect = Coord.Z;
        lipSync.isAdditive = false;
        Dialog.StartDialog(Ann, "Aah");
        Run.Seconds(0.5f);
        Assert.Equal(0, jaw.LocalRotation.Z);
        // A speaker has one line at a time, so this one replaces the silent line.
        Dialog.StartDialog(Ann, "Aah", audioClip: Clip("Two"));
        Run.Seconds(0.5f);
        Assert.InRange(jaw.LocalRotation.Z, -0.3f, -0.1f);
    }
}

namespace TLW;

/// <summary>Captures the screen into a texture, in the colour space that the settings ask for.</summary>
internal static class Screenshot
{
    /// <summary>Call it at the end of a frame, when the picture has been drawn.</summary>
    public static Texture Take()
    {
        Texture picture = Screen.Capture();
        if (KickStarter.settingsManager.linearColorTextures)
            MakeLinear(picture);
        return picture;
    }

    /// <summary>Converts from gamma (sRGB) to linear colour; alpha is unchanged.</summary>
    public static void MakeLinear(Texture picture)
    {
        Span<byte> linear = stackalloc byte[256];
        for (int i = 0; i < linear.Length; i++)
        {
            float shade = i / 255f;
            shade = shade <= 0.04045f ? shade / 12.92f : MathF.Pow((shade + 0.055f) / 1.055f, 2.4f);
            linear[i] = (byte)MathF.Round(shade * 255);
        }
        foreach (ref uint pixel in picture.Pixels)
        {
            uint opacity = pixel & 0xFF000000;
            pixel =
                opacity | (uint)linear[(byte)(pixel >> 16)] << 16 | (uint)linear[(byte)(pixel >> 8)] << 8 | linear[(byte)pixel];
        }
        picture.Apply();
    }
}

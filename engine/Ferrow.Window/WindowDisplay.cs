using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;
using GpuColor = Microsoft.Xna.Framework.Color;

namespace Ferrow.Window;

/// <summary>Shows draw lists in the window: one draw call for each run of things that share a texture and a clip.</summary>
internal sealed class WindowDisplay : IDisplay, IDisposable
{
    private readonly GraphicsDevice _device;
    private readonly BasicEffect _effect;
    private readonly RasterizerState _clipped = new() { CullMode = CullMode.None, ScissorTestEnable = true };
    private VertexPositionColorTexture[] _vertices = new VertexPositionColorTexture[4096];
    private int[] _indices = new int[8192];
    private DrawList? _shown;

    public WindowDisplay(GraphicsDevice device)
    {
        _device = device;
        _effect = new BasicEffect(device) { VertexColorEnabled = true, TextureEnabled = true };
        Textures = new TextureShelf(device);
        UpdateSize();
    }

    /// <summary>The window's width in pixels; a minimised window keeps its last size.</summary>
    public int Width { get; private set; } = 1;
    public int Height { get; private set; } = 1;

    public TextureShelf Textures { get; }

    public void UpdateSize()
    {
        PresentationParameters size = _device.PresentationParameters;
        if (size.BackBufferWidth > 1 && size.BackBufferHeight > 1) (Width, Height) = (size.BackBufferWidth, size.BackBufferHeight);
    }

    public void Show(DrawList list)
    {
        _shown = list;
        Textures.LetGo();
        _device.Clear(GpuColor.Black);
        _device.BlendState = BlendState.AlphaBlend;
        _device.DepthStencilState = DepthStencilState.None;
        _device.RasterizerState = _clipped;
        _device.SamplerStates[0] = SamplerState.LinearClamp;
        _effect.Projection = Matrix.CreateOrthographicOffCenter(0, Width, 0, Height, 0, 1);
        CopyCorners(list);

        ReadOnlySpan<DrawItem> items = list.Items;
        for (int i = 0; i < items.Length;)
        {
            int first = i;
            int count = 0;
            while (i < items.Length && items[i].Texture == items[first].Texture && items[i].Clip == items[first].Clip)
                count += items[i++].IndexCount;
            Draw(items[first], count, list.Vertices.Length);
        }
    }

    /// <summary>Draws the last picture once more, for a window that was uncovered while the game rests.</summary>
    public void ShowAgain()
    {
        if (_shown is not null) Show(_shown);
    }

    public void Read(Rect area, Span<uint> pixels)
    {
        int width = (int)area.Width, height = (int)area.Height;
        var rows = new uint[width * height];
        _device.GetBackBufferData(new Rectangle((int)area.X, Height - (int)area.Y - height, width, height), rows, 0, rows.Length);
        // The device counts rows from the top.
        for (int y = 0; y < height; y++)
            rows.AsSpan((height - 1 - y) * width, width).CopyTo(pixels[(y * width)..]);
    }

    public void Dispose()
    {
        Textures.Dispose();
        _effect.Dispose();
        _clipped.Dispose();
    }

    private void CopyCorners(DrawList list)
    {
        ReadOnlySpan<DrawVertex> vertices = list.Vertices;
        if (_vertices.Length < vertices.Length) _vertices = new VertexPositionColorTexture[vertices.Length * 2];
        for (int i = 0; i < vertices.Length; i++)
        {
            ref readonly DrawVertex from = ref vertices[i];
            ref VertexPositionColorTexture to = ref _vertices[i];
            to.Position = new Vector3(from.Position.X, from.Position.Y, 0);
            to.Color.PackedValue = from.Color;
            to.TextureCoordinate = new Vector2(from.Coordinate.X, from.Coordinate.Y);
        }
        if (_indices.Length < list.Indices.Length) _indices = new int[list.Indices.Length * 2];
        list.Indices.CopyTo(_indices);
    }

    private void Draw(DrawItem first, int indexCount, int vertexCount)
    {
        _device.ScissorRectangle = first.Clip is { } clip ? ToRows(clip) : new Rectangle(0, 0, Width, Height);
        if (_device.ScissorRectangle.IsEmpty) return;
        _effect.Texture = Textures.Get(first.Texture);
        _effect.CurrentTechnique.Passes[0].Apply();
        _device.DrawUserIndexedPrimitives(PrimitiveType.TriangleList, _vertices, 0, vertexCount, _indices, first.FirstIndex, indexCount / 3);
    }

    /// <summary>A part of the window as the device counts it, from the top.</summary>
    private Rectangle ToRows(Rect area)
    {
        int left = (int)MathF.Round(area.X), right = (int)MathF.Round(area.X + area.Width);
        int low = (int)MathF.Round(area.Y), high = (int)MathF.Round(area.Y + area.Height);
        return Rectangle.Intersect(new Rectangle(left, Height - high, right - left, high - low), new Rectangle(0, 0, Width, Height));
    }
}

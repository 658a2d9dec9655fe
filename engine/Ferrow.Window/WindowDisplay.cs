using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;
using GpuColor = Microsoft.Xna.Framework.Color;

namespace Ferrow.Window;

/// <summary>Shows draw lists in the window: one draw call for each run of things that share a texture and a clip.</summary>
internal sealed class WindowDisplay : IDisplay, IDisposable
{
    private static readonly VertexDeclaration _corner = new(
        new VertexElement(0, VertexElementFormat.Vector2, VertexElementUsage.Position, 0),
        new VertexElement(8, VertexElementFormat.Vector2, VertexElementUsage.TextureCoordinate, 0),
        new VertexElement(16, VertexElementFormat.Color, VertexElementUsage.Color, 0)
    );

    private readonly GraphicsDevice _device;
    private readonly BasicEffect _effect;

    // Blending between the smaller copies of a picture would cost a third more on machines that draw without a graphics card.
    private readonly SamplerState _smooth = new()
    {
        Filter = TextureFilter.LinearMipPoint,
        MipMapLevelOfDetailBias = -0.5f,
        AddressU = TextureAddressMode.Clamp,
        AddressV = TextureAddressMode.Clamp,
    };
    private readonly RasterizerState _clipped = new() { CullMode = CullMode.None, ScissorTestEnable = true };
    private DrawVertex[] _vertices = [];
    private int[] _indices = [];
    private DynamicVertexBuffer? _vertexBuffer;
    private DynamicIndexBuffer? _indexBuffer;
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
        if (size.BackBufferWidth > 1 && size.BackBufferHeight > 1)
            (Width, Height) = (size.BackBufferWidth, size.BackBufferHeight);
    }

    public void Show(DrawList list)
    {
        _shown = list;
        Textures.LetGo();
        _device.Clear(GpuColor.Black);
        _device.BlendState = BlendState.AlphaBlend;
        _device.DepthStencilState = DepthStencilState.None;
        _device.RasterizerState = _clipped;
        _device.SamplerStates[0] = _smooth;
        _effect.Projection = Matrix.CreateOrthographicOffCenter(0, Width, 0, Height, 0, 1);
        HandOver(list);

        ReadOnlySpan<DrawItem> items = list.Items;
        for (int i = 0; i < items.Length; )
        {
            int first = i;
            int count = 0;
            while (i < items.Length && items[i].Texture == items[first].Texture && items[i].Clip == items[first].Clip)
                count += items[i++].IndexCount;
            Draw(items[first], count);
        }
    }

    /// <summary>Draws the last picture once more, for a window that was uncovered while the game rests.</summary>
    public void ShowAgain()
    {
        if (_shown is not null)
            Show(_shown);
    }

    public void Read(Rect area, Span<uint> pixels)
    {
        int width = (int)area.Width,
            height = (int)area.Height;
        var rows = new uint[width * height];
        _device.GetBackBufferData(new Rectangle((int)area.X, Height - (int)area.Y - height, width, height), rows, 0, rows.Length);
        Texture.TurnOver(rows, width, pixels);
    }

    public void Dispose()
    {
        Textures.Dispose();
        _vertexBuffer?.Dispose();
        _indexBuffer?.Dispose();
        _effect.Dispose();
        _clipped.Dispose();
        _smooth.Dispose();
    }

    /// <summary>Gives all corners and triangles of the picture to the graphics card at once.</summary>
    private void HandOver(DrawList list)
    {
        int vertexCount = list.Vertices.Length,
            indexCount = list.Indices.Length;
        if (indexCount == 0)
            return;
        if (_vertices.Length < vertexCount)
        {
            _vertexBuffer?.Dispose();
            _vertices = new DrawVertex[vertexCount * 2];
            _vertexBuffer = new DynamicVertexBuffer(_device, _corner, _vertices.Length, BufferUsage.WriteOnly);
        }
        if (_indices.Length < indexCount)
        {
            _indexBuffer?.Dispose();
            _indices = new int[indexCount * 2];
            _indexBuffer = new DynamicIndexBuffer(
                _device,
                IndexElementSize.ThirtyTwoBits,
                _indices.Length,
                BufferUsage.WriteOnly
            );
        }
        list.Vertices.CopyTo(_vertices);
        list.Indices.CopyTo(_indices);
        _vertexBuffer!.SetData(_vertices, 0, vertexCount, SetDataOptions.Discard);
        _indexBuffer!.SetData(_indices, 0, indexCount, SetDataOptions.Discard);
        _device.SetVertexBuffer(_vertexBuffer);
        _device.Indices = _indexBuffer;
    }

    private void Draw(DrawItem first, int indexCount)
    {
        _device.ScissorRectangle = first.Clip is { } clip ? ToRows(clip) : new Rectangle(0, 0, Width, Height);
        if (_device.ScissorRectangle.IsEmpty)
            return;
        _effect.Texture = Textures.Get(first.Texture);
        _effect.CurrentTechnique.Passes[0].Apply();
        _device.DrawIndexedPrimitives(PrimitiveType.TriangleList, 0, first.FirstIndex, indexCount / 3);
    }

    /// <summary>A part of the window as the device counts it, from the top.</summary>
    private Rectangle ToRows(Rect area)
    {
        int left = (int)MathF.Round(area.X),
            right = (int)MathF.Round(area.X + area.Width);
        int low = (int)MathF.Round(area.Y),
            high = (int)MathF.Round(area.Y + area.Height);
        return Rectangle.Intersect(
            new Rectangle(left, Height - high, right - left, high - low),
            new Rectangle(0, 0, Width, Height)
        );
    }
}

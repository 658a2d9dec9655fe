/*
 * Turns a frame's draw list into device calls. Show has the texture cache load what the list uses,
 * lets the culler reduce the list, uploads the vertices and indices of the result, and then walks
 * its items in order, merging neighbours into batches for Draw. The cache must be prepared first,
 * because the culler asks it for alpha maps and Draw asks it for textures. Areas and vertices
 * count y from the bottom of the window, while device rows count from the top.
 */
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;
using GpuColor = Microsoft.Xna.Framework.Color;

namespace Ferrow.Window;

/// <summary>Shows draw lists in the window: one draw call for each run of things that share a texture, a clip and a depth mode.</summary>
internal sealed class WindowDisplay : IDisplay, IDisposable
{
    private readonly GraphicsDevice _device;
    private readonly BasicEffect _effect;
    private readonly TextureCache _textures;
    private readonly OverdrawCuller _culler;

    // Trilinear filtering between mipmaps would cost a third more with software rendering.
    private readonly SamplerState _smooth = new()
    {
        Filter = TextureFilter.LinearMipPoint,
        MipMapLevelOfDetailBias = -0.5f,
        AddressU = TextureAddressMode.Clamp,
        AddressV = TextureAddressMode.Clamp,
    };
    /// <summary>
    /// Triangles are drawn whichever way they wind. Without the scissor test, the rectangle that
    /// Draw sets would have no effect.
    /// </summary>
    private readonly RasterizerState _clipped = new() { CullMode = CullMode.None, ScissorTestEnable = true };
    /// <summary>
    /// The address modes are left at their default, which wraps, so coordinates beyond 0 to 1
    /// repeat the texture.
    /// </summary>
    private readonly SamplerState _tiled = new() { Filter = TextureFilter.LinearMipPoint };
    private readonly VertexStream<DrawVertex> _flatVertices;
    private readonly VertexStream<DepthVertex> _depthVertices;
    private int[] _indices = [];
    private DynamicIndexBuffer? _indexBuffer;
    private DrawList? _shown;

    /// <param name="whileLoading">Called every few milliseconds while a frame waits for its textures.</param>
    public WindowDisplay(GraphicsDevice device, Action whileLoading)
    {
        _device = device;
        _effect = new BasicEffect(device) { VertexColorEnabled = true, TextureEnabled = true };
        _flatVertices = new VertexStream<DrawVertex>(device, VertexElementFormat.Vector2, positionSize: 8);
        _depthVertices = new VertexStream<DepthVertex>(device, VertexElementFormat.Vector4, positionSize: 16);
        _textures = new TextureCache(device, whileLoading);
        // The culler calls back into the cache, so the cache has to exist by now.
        _culler = new OverdrawCuller(_textures.AlphaMapOf);
        UpdateSize();
    }

    /// <summary>The window's width in pixels; a minimised window keeps its last size.</summary>
    public int Width { get; private set; } = 1;
    public int Height { get; private set; } = 1;

    public void UpdateSize()
    {
        PresentationParameters size = _device.PresentationParameters;
        // Sizes of a pixel or less are ignored, so Width and Height are at least 1 and the
        // projection never divides by zero.
        if (size.BackBufferWidth > 1 && size.BackBufferHeight > 1)
        {
            Width = size.BackBufferWidth;
            Height = size.BackBufferHeight;
        }
    }

    public void Show(DrawList list)
    {
        // Keeps the list as it was passed in, not the culled one, so that ShowAgain prepares
        // textures and culls anew for the current size. It is a reference: a redraw shows what the
        // list holds by then.
        _shown = list;
        _textures.Prepare(list, Scenes.Active);
        list = _culler.Cull(list, Width, Height);
        // Only the colour is cleared here. Depth is cleared in Draw, for the items that ask for
        // it.
        _device.Clear(ClearOptions.Target, GpuColor.Black, 1, 0);
        _device.RasterizerState = _clipped;
        // Vertices bring their depth ready to use.
        _effect.Projection = Matrix.CreateOrthographicOffCenter(0, Width, 0, Height, 0, 1) with { M33 = 1 };
        Upload(list);

        ReadOnlySpan<DrawItem> items = list.Items;
        for (int i = 0; i < items.Length; )
        {
            int first = i;
            int count = items[i++].IndexCount;
            // Merging adds up index counts, which relies on the items' indices lying one after
            // another. Two alike items of 6 indices each become one call for 12, starting at the
            // first item's FirstIndex.
            while (i < items.Length && ContinuesBatch(items[i], items[first]))
                count += items[i++].IndexCount;
            Draw(items[first], count);
        }
    }

    /// <summary>Redraws the last frame, for a window that is uncovered while the game is paused.</summary>
    public void ShowAgain()
    {
        if (_shown is not null)
            Show(_shown);
    }

    public void Read(Rect area, Span<uint> pixels) =>
        OpenGl.ReadPixels((int)area.X, (int)area.Y, (int)area.Width, (int)area.Height, pixels);

    public void Dispose()
    {
        _textures.Dispose();
        _flatVertices.Dispose();
        _depthVertices.Dispose();
        _tiled.Dispose();
        _indexBuffer?.Dispose();
        _effect.Dispose();
        _clipped.Dispose();
        _smooth.Dispose();
    }

    /// <summary>
    /// An item that clears the depth has to start a batch, since Draw clears only once, before the
    /// batch's first triangle.
    /// </summary>
    private static bool ContinuesBatch(in DrawItem item, in DrawItem first) =>
        item.Texture == first.Texture
        && item.Clip == first.Clip
        && item.Depth == first.Depth
        && Repeats(item) == Repeats(first)
        && !item.ClearsDepth;

    /// <summary>A mesh's texture wraps around; any other is clamped at its edges.</summary>
    private static bool Repeats(in DrawItem item) => item.Source is MeshRenderer;

    /// <summary>Uploads all vertices and triangles of the frame at once.</summary>
    private void Upload(DrawList list)
    {
        int indexCount = list.Indices.Length;
        if (indexCount == 0)
            return;
        // Both streams share one index buffer. An item's indices count within the stream that its
        // depth mode selects in Draw.
        _flatVertices.Upload(list.Vertices);
        _depthVertices.Upload(list.DepthVertices);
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
        list.Indices.CopyTo(_indices);
        // Discard lets the driver hand out fresh storage instead of waiting until the GPU has
        // finished with the previous contents.
        _indexBuffer!.SetData(_indices, 0, indexCount, SetDataOptions.Discard);
        _device.Indices = _indexBuffer;
    }

    private void Draw(DrawItem first, int indexCount)
    {
        // This comes before the test for an empty clip, because later items may rely on the
        // cleared depth even if this batch is invisible.
        if (first.ClearsDepth)
            _device.Clear(ClearOptions.DepthBuffer, GpuColor.Black, 1, 0);
        _device.ScissorRectangle = first.Clip is { } clip ? ToRows(clip) : new Rectangle(0, 0, Width, Height);
        // A clip wholly outside the window intersects to an all-zero rectangle, which IsEmpty
        // recognises.
        if (_device.ScissorRectangle.IsEmpty)
            return;
        _device.SetVertexBuffer(first.Depth == DepthMode.None ? _flatVertices.Buffer : _depthVertices.Buffer);
        // AlphaBlend expects colours already multiplied by their alpha, as TextureUpload makes
        // them.
        _device.BlendState = first.Depth == DepthMode.TestAndWrite ? BlendState.Opaque : BlendState.AlphaBlend;
        _device.DepthStencilState = first.Depth switch
        {
            DepthMode.TestAndWrite => DepthStencilState.Default,
            DepthMode.Test => DepthStencilState.DepthRead,
            _ => DepthStencilState.None,
        };
        _device.SamplerStates[0] = Repeats(first) ? _tiled : _smooth;
        _effect.Texture = _textures.Get(first.Texture);
        // Apply passes the texture and the projection on to the device, so it must follow their
        // assignment and precede the draw call.
        _effect.CurrentTechnique.Passes[0].Apply();
        _device.DrawIndexedPrimitives(PrimitiveType.TriangleList, 0, first.FirstIndex, indexCount / 3);
    }

    /// <summary>Converts a window area to device coordinates, which start at the top.</summary>
    private Rectangle ToRows(Rect area)
    {
        // Rounding the edges, not the size, lets neighbouring areas meet without a gap: X 10.4
        // with width 5.3 gives the edges 10 and 16.
        int left = (int)MathF.Round(area.X),
            right = (int)MathF.Round(area.X + area.Width);
        int low = (int)MathF.Round(area.Y),
            high = (int)MathF.Round(area.Y + area.Height);
        // The upper edge becomes the first row: in a window 720 high, an area from y 100 to 300
        // starts at row 420 and is 200 rows high.
        return Rectangle.Intersect(
            new Rectangle(left, Height - high, right - left, high - low),
            new Rectangle(0, 0, Width, Height)
        );
    }
}

/*
 * Copies each frame's vertices through a managed array into a GPU buffer of the same capacity, and
 * replaces both together when a frame brings more vertices than they hold.
 */
using Microsoft.Xna.Framework.Graphics;

namespace Ferrow.Window;

/// <summary>A growing vertex buffer that is refilled every frame. Its vertices are a position, a texture coordinate and a colour.</summary>
internal sealed class VertexStream<TVertex>(GraphicsDevice device, VertexElementFormat position, int positionSize) : IDisposable
    where TVertex : struct
{
    /// <summary>
    /// Offsets are in bytes, and TVertex must be laid out to match: after a position of 8 bytes,
    /// the coordinate lies at 8 and the colour at 16.
    /// </summary>
    private readonly VertexDeclaration _declaration = new(
        new VertexElement(0, position, VertexElementUsage.Position, 0),
        new VertexElement(positionSize, VertexElementFormat.Vector2, VertexElementUsage.TextureCoordinate, 0),
        new VertexElement(positionSize + 8, VertexElementFormat.Color, VertexElementUsage.Color, 0)
    );
    private TVertex[] _vertices = [];

    public DynamicVertexBuffer? Buffer { get; private set; }

    public void Upload(ReadOnlySpan<TVertex> vertices)
    {
        // Buffer stays null until the first vertices arrive.
        if (vertices.IsEmpty)
            return;
        if (_vertices.Length < vertices.Length)
        {
            Buffer?.Dispose();
            // Twice the need leaves room to grow: 300 vertices reserve 600.
            _vertices = new TVertex[vertices.Length * 2];
            Buffer = new DynamicVertexBuffer(device, _declaration, _vertices.Length, BufferUsage.WriteOnly);
        }
        vertices.CopyTo(_vertices);
        Buffer!.SetData(_vertices, 0, vertices.Length, SetDataOptions.Discard);
    }

    public void Dispose()
    {
        Buffer?.Dispose();
        _declaration.Dispose();
    }
}

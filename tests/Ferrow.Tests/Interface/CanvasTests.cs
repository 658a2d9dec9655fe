/*
 * Checks in which order canvases are drawn and hit, and how a canvas in the world maps to the
 * screen and back. The helpers build cameras and canvases, and PutOn marks an image with the
 * shared texture so that the test can pick its own items out of the drawn picture.
 */
namespace Ferrow.Tests;

public class CanvasTests : InterfaceTest
{
    private readonly Texture _texture = new(4, 4);

    [Fact]
    public void Canvases_are_sorted_by_mode_then_camera_then_order()
    {
        Camera far = NewCamera("Far", order: 0),
            near = NewCamera("Near", order: 1);
        Canvas.Order = -5;
        PutOn(Canvas, "overlay");
        PutOn(NewCanvas(CanvasMode.Camera, near, order: 0), "near");
        PutOn(NewCanvas(CanvasMode.Camera, far, order: 9), "far, high");
        PutOn(NewCanvas(CanvasMode.Camera, far, order: 2), "far, low");
        PutOn(NewCanvas(CanvasMode.Overlay, null, order: 1), "overlay, high");
        PutOn(NewCanvas(CanvasMode.Camera, null, order: 0), "camera canvas without a camera");
        // Neither mode nor order is set here: a nested canvas is drawn right after its parent.
        Canvas inside = new GameObject("Inside", Canvas.Transform).Add<Canvas>();
        PutOn(inside, "inside");
        Frames(1);
        string[] order =
        [
            .. Run.Picture.Items.ToArray().Where(item => item.Texture == _texture).Select(item => item.Source!.Name),
        ];
        // Canvases with a camera come first, by the camera's order and then their own, so "far,
        // high" with 9 still precedes "near" with 0. The camera canvas without a camera is sorted
        // among the overlays, its 0 lying between -5 and 1.
        Assert.Equal(
            ["far, low", "far, high", "near", "overlay", "inside", "camera canvas without a camera", "overlay, high"],
            order
        );
        // The images overlap at the centre, and the one drawn last is hit.
        Assert.Equal("overlay, high", Events.HitAt(new Vector2(640, 360))?.Name);
    }

    [Fact]
    public void A_canvas_in_the_world_is_seen_and_clicked_through_its_camera()
    {
        Camera camera = NewCamera("Camera", order: 0);
        Canvas board = NewCanvas(CanvasMode.World, camera, order: 0);
        board.Transform.Position = new Vector3(2, 1, 0);
        board.Transform.LocalScale = new Vector3(0.01f, 0.01f, 0.01f);
        UiButton button = Put<UiButton>("Button", 50, 0, board.Transform);
        button.GameObject.Get<UiImage>()!.Texture = _texture;
        int clicks = 0;
        button.Clicked += () => clicks++;
        // The offset of 50 is scaled by 0.01 to 0.5, which puts the button at (2.5, 1) in the
        // world. At 72 pixels per unit from the window's centre that is (820, 432).
        Assert.Equal(new Vector2(640 + 2.5f * 72, 360 + 72), PointOf(button));
        Click(button);
        Assert.Equal(1, clicks);
        DrawItem item = Assert.Single(Run.Picture.Items.ToArray(), item => item.Source == button.GameObject.Get<UiImage>());
        // The width is 100 * 0.01 * 72 = 72 pixels, so the left edge lies at 820 - 36 = 784.
        Assert.Equal(784, item.Area.X, 0.01f);
        Assert.Equal(72, item.Area.Width, 0.01f);

        // The way back: the camera looks at the world's origin through the window's centre, so the
        // button must land there.
        PlaceOf(button).ScreenPoint = new Vector2(640, 360);
        Assert.Equal(0, Vector3.Distance(Vector3.Zero, button.Transform.Position), 0.0001f);
    }

    private static Camera NewCamera(string name, int order)
    {
        var camera = new GameObject(name) { Transform = { Position = new Vector3(0, 0, -10) } }.Add<Camera>();
        camera.Order = order;
        return camera;
    }

    private static Canvas NewCanvas(CanvasMode mode, Camera? camera, int order)
    {
        var canvas = new GameObject(mode.ToString()).Add<Canvas>();
        canvas.Mode = mode;
        canvas.Camera = camera;
        canvas.Order = order;
        return canvas;
    }

    private void PutOn(Canvas canvas, string name) => Put<UiImage>(name, 0, 0, canvas.Transform).Texture = _texture;
}

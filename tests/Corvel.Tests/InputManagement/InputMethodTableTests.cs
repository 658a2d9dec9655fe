/*
 * Looks up handlers by part of a device name, where a name that fits none throws, and compares a
 * full name with the active handler, so the same name fails before the controller's handler is set
 * and passes after it.
 */
namespace Corvel.Tests;

public sealed class InputMethodTableTests
{
    [Fact]
    public void A_part_of_a_device_name_finds_a_method_and_a_full_name_matches_the_active_one()
    {
        using var run = StoryRun.Open();
        Assert.Equal(InputMethod.MouseAndKeyboard, InputHandler.Resolve("key").InputMethod);
        Assert.Throws<InvalidOperationException>(() => InputHandler.Resolve("Wireless Controller"));

        Assert.False(InputHandler.CheckDeviceNameMatchCurrentHandler("Wireless controller"));
        RuntimeGameState.InputHandlerInfo = InputHandler.Resolve(InputMethod.KeyboardOrController);
        Assert.True(InputHandler.CheckDeviceNameMatchCurrentHandler("Wireless controller"));
    }
}

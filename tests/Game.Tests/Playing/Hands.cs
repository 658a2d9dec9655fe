namespace Veskar.Tests;

/// <summary>Does what a player does, through one kind of simulated device. Each method waits until the game has reacted.</summary>
public abstract class Hands(Play play)
{
    protected Play Play => play;

    /// <summary>Presses a button of a menu.</summary>
    public virtual void Activate(GameObject widget) => Click(PointOf(widget));

    public void Activate(MenuName menu, string element, int slot = 0)
    {
        Play.Until(() => Play.IsShown(menu), $"the menu {menu}");
        Activate(MenuUtils.GetMenuElementByName(element, menu.ToString()).GetObjectToSelect(slot)!);
    }

    public virtual void CloseMenu(MenuName menu) => Activate(menu, "BackButton");

    public virtual void Pause() => Activate(MenuName.InGame, "Menu");

    /// <summary>Picks a choice by its position among all, paging to it when necessary.</summary>
    public virtual void Choose(int index)
    {
        MenuElement list = MenuUtils.GetMenuElementByName("ConversationList", nameof(MenuName.Conversation));
        Page(list, index, MenuName.Conversation, Activate);
        Activate(list.GetObjectToSelect(index - list.GetOffset())!);
        Play.Settle();
    }

    public void Do(string verb, string hotspot)
    {
        RunVerb(verb, Approach(hotspot));
        Play.Settle();
    }

    public void Examine(string item)
    {
        ExamineAt(SlotOf(item));
        Play.Settle();
    }

    public void Use(string item, string hotspot)
    {
        Hotspot target = Approach(hotspot);
        Carry(item, target.GetIconScreenPosition);
    }

    public void Combine(string item, string other) => Carry(item, () => SlotOf(other));

    public void HandOver(string item, Friend friend) => Carry(item, () => PortraitOf(friend));

    public void SwitchTo(Friend friend)
    {
        ShowBars();
        Click(PortraitOf(friend));
        Play.Settle();
    }

    /// <summary>Walks until the hotspot is in view and the camera has come to rest.</summary>
    public Hotspot Approach(string name)
    {
        for (int tries = 0; tries < 12; tries++)
        {
            Hotspot hotspot = Find.Component<Hotspot>(name);
            Play.Seconds(1);
            float share = hotspot.GetIconScreenPosition().X / Screen.Width;
            if (share is > 0.02f and < 0.98f)
                return hotspot;
            Walk(toTheRight: share > 0.5f);
            Play.Settle();
        }
        throw new InvalidOperationException($"{name} never came into view. {Play.Describe()}");
    }

    /// <summary>Points at a place on the screen and gives it the device's main click.</summary>
    public abstract void Click(Vector2 point);

    /// <summary>The middle of a widget, wherever its pivot lies.</summary>
    public static Vector2 PointOf(GameObject widget)
    {
        var rect = (RectTransform)widget.Transform;
        return rect.ScreenPoint + (new Vector2(0.5f) - rect.Pivot) * rect.Size * new Vector2(rect.Scale.X, rect.Scale.Y);
    }

    protected abstract void ExamineAt(Vector2 slot);

    protected virtual void RunVerb(string verb, Hotspot hotspot)
    {
        Click(hotspot.GetIconScreenPosition());
        if (hotspot.useButtons.Count(button => !button.isDisabled) > 1 || Play.IsShown(MenuName.Interaction))
            Activate(MenuName.Interaction, verb);
    }

    protected virtual void MoveItem(Vector2 slot, Func<Vector2> target)
    {
        Click(slot);
        Click(target());
    }

    /// <summary>Clicks the furthest bare ground in view.</summary>
    public virtual void Walk(bool toTheRight)
    {
        IEnumerable<Vector2> points =
            from across in Enumerable.Range(1, 19)
            from up in Enumerable.Range(4, 8)
            orderby toTheRight ? -across : across
            select new Vector2(Screen.Width * across / 20f, Screen.Height * up / 25f);
        Click(points.First(IsBareGround));
    }

    /// <summary>A short press, and then long enough that the next one is no double click.</summary>
    protected void Hold(System.Action press, System.Action release, float seconds = 0.06f)
    {
        press();
        Play.Seconds(seconds);
        release();
        Play.Seconds(0.5f);
    }

    private static Vector2 PortraitOf(Friend friend) =>
        PointOf(MenuUtils.GetSwitchPlayerButton((int)friend).uiButton!.GameObject);

    private static bool IsBareGround(Vector2 point)
    {
        Vector3 place = Camera.Main!.ScreenToWorld(new Vector3(point, 0));
        Collider2D[] found = new Collider2D[8];
        found = found[..Physics2D.Touching(new Vector2(place.X, place.Y), 0, layers: -1, found)];
        return found.Any(it => it.GameObject.Get<NavigationMesh>() is not null)
            && found.All(it => it.GameObject.Get<Hotspot>() is null);
    }

    /// <summary>On a touch screen the bars can be put away.</summary>
    private void ShowBars()
    {
        if (InventoryToggleUILogic.IsShowing)
            return;
        Click(PointOf(RuntimeMenu.InventoryToggleMenu.runtimeCanvas!.GameObject.Get<UiButton>(Scope.Children)!.GameObject));
        Play.Seconds(1);
    }

    private void Carry(string item, Func<Vector2> target)
    {
        MoveItem(SlotOf(item), target);
        Play.Settle();
    }

    private Vector2 SlotOf(string item)
    {
        ShowBars();
        MenuInventoryBox box = RuntimeMenu.inventoryBox;
        int index = KickStarter.runtimeInventory.PlayerInvCollection.InvItems.FindIndex(carried => carried?.label == item);
        Assert.True(index >= 0, $"{item} is not carried. {Play.Describe()}");
        Page(box, index, MenuName.Inventory, button => Click(PointOf(button)));
        return PointOf(box.GetObjectToSelect(index - box.GetOffset())!);
    }

    private static void Page(MenuElement list, int index, MenuName menu, Action<GameObject> press)
    {
        const int SlotsInView = 4;
        for (int tries = 0; tries < 8 && index - list.GetOffset() is < 0 or >= SlotsInView; tries++)
            press(MenuUtils.GetMenuButton(index < list.GetOffset() ? "ShiftPrevious" : "ShiftNext", menu).uiButton!.GameObject);
    }
}

/// <summary>The playable characters, by their IDs.</summary>
public enum Friend
{
    Parlo = 1,
    Grumm,
    Tovia,
}

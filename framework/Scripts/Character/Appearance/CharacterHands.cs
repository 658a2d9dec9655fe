namespace TLW;

/// <summary>The objects that are attached to a character's hand bones.</summary>
internal sealed class CharacterHands(Char character)
{
    private readonly GameObject?[] _byHand = new GameObject?[2];

    /// <summary>Null once the object has been taken out of the hand, by whatever means.</summary>
    public GameObject? GetHeld(Hand hand) =>
        _byHand[(int)hand] is { IsDestroyed: false } held && held.Transform.IsUnder(character.Transform) ? held : null;

    public bool Hold(GameObject? held, Hand hand)
    {
        if (!held.Alive())
            return false;
        if (!Attach(held, hand))
        {
            TLWDebug.Log($"Character {character.GetName(0)} cannot hold object {held.Name} - no hand bone found.", held);
            return false;
        }
        held.Transform.LocalPosition = Vector3.Zero;
        EventManager.Call_OnCharacterHoldObject(character, held, hand);
        return true;
    }

    /// <summary>Parents an object to the hand's bone without moving it or raising the hold event; false without a bone.</summary>
    public bool Attach(GameObject held, Hand hand)
    {
        _byHand[(int)hand] = held;
        if (character.GetHandTransform(hand).OrNull() is not { } bone)
            return false;
        held.Transform.SetParent(bone);
        return true;
    }

    public void Release(Hand hand, bool delete)
    {
        if (GetHeld(hand) is not { } held)
            return;

        EventManager.Call_OnCharacterDropObject(character, held, hand);
        if (delete)
        {
            held.Destroy();
            return;
        }

        // In the player's hand it survived scene changes; now it belongs to the scene, which saves it.
        held.Transform.SetParent(null);
        if (held.IsPersistent())
            held.MoveTo(SceneChanger.CurrentScene);
    }
}

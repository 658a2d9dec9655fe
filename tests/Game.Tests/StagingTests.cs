using static Veskar.Tests.Friend;

namespace Veskar.Tests;

public class StagingTests
{
    [Theory]
    [InlineData(InputMethod.MouseAndKeyboard)]
    [InlineData(InputMethod.KeyboardOrController)]
    [InlineData(InputMethod.TouchScreen)]
    public void The_choices_of_the_opening_leave_the_speakers_faces_visible(InputMethod device)
    {
        using Play play = new(device);
        play.ReachTitle();
        play.Hands.Activate(MenuName.Main, "NewGame");
        play.Until(() => Play.IsChoosing, "the first choice");

        play.AssertChoicesLeaveFaceVisible(Parlo);
        play.AssertChoicesLeaveFaceVisible(Grumm);
    }

    [Fact]
    public void Friends_who_talk_stand_beside_each_other_and_a_third_makes_room()
    {
        using Play play = new();
        play.StartNewGame();
        play.Settle();
        play.Hands.Do("Exit", "ToLighthouse");
        play.Hands.Do("Talk", "Keeper");
        play.Hands.SwitchTo(Grumm);
        play.Hands.Do("Exit", "ToLighthouse");

        foreach (Friend friend in (Friend[])[Tovia, Parlo, Tovia])
        {
            play.Hands.Do("Talk", $"{friend}Hotspot");
            float[] places =
            [
                .. Enum.GetValues<Friend>().Select(it => Find.Component<Player>($"{it}").Transform.Position.X).Order(),
            ];
            Assert.True(places[1] - places[0] > 1.2f && places[2] - places[1] > 1.2f, $"{friend}: {string.Join(", ", places)}");
        }
    }

    [Fact]
    public void A_portraits_name_does_not_stay_after_an_item_was_dropped_on_it()
    {
        using Play play = new(InputMethod.TouchScreen);
        play.StartNewGame();
        play.Settle();
        play.Hands.Do("Exit", "ToLighthouse");
        play.Hands.Do("Talk", "Keeper");
        play.Hands.Do("Pick", "Can");

        play.Hands.HandOver("Can", Grumm);

        Assert.False(Play.IsShown(MenuName.Hotspot), play.Describe());
    }
}

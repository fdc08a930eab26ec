/*
 * Tours a room at night in one stop that opens it twice. The first opening lacks the torch, so a
 * yes leads to the school, where the tour picks the torch up. The second opening then reaches the
 * room itself. The torch flag is cleared and saved first, because the whole first half depends on
 * the player not having one.
 */
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Game.Story;
using Kobura.Stage;

namespace Kobura.Tour;

internal static class RoomStops
{
    [Stop(58)]
    public static void RoomAtNight(Guide g)
    {
        // An earlier stop may have found a torch, so the save forgets it.
        var quests = QuestManager.Instance;
        quests.loadQuestsFromSaveGameFile();
        quests.Remember("MiyaneHas/Flashlight", false);
        quests.saveStoryModeProgress();
        g.Click("Rooms");
        g.Picture("rooms");
        OpenAtNight(g);
        g.Picture("room-needs-torch");
        g.Click("yes");
        g.Until(static () => GameState.World.Find("MainCamera") is not null, "the school");
        var torch = GameState.World.Find("KeyItem_Torch")!;
        g.WalkTo(torch.Transform.Position with { Y = 0f } + new System.Numerics.Vector3(1f, 0f, 0f));
        g.Picture("torch");
        g.Press(Key.E);
        // The torch counts as taken whether its object was destroyed or only switched off.
        g.Until(() => torch.IsDestroyed || !torch.ActiveSelf, "the torch in the hand");
        g.Leave();
        g.Click("Rooms");
        OpenAtNight(g);
        // A missing avatar compares as false, so this waits for the avatar and its number
        // together.
        g.Until(static () => Avatar.Own(GameState.World)?.PlayerNumber > 0, "the room");
        g.Picture("room-at-night");
        g.Pause();
        g.Click("players");
        g.Picture("room-players");
        g.Press(Key.Escape);
        g.Leave();
    }

    private static void OpenAtNight(Guide g)
    {
        ((Tabs)GameState.World.Interface.Find("rooms-tabs")!).Index = 1;
        g.Click("hour");
        g.Click("Night");
        g.Click("open-room");
    }
}

using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Interface;
using Kobura.Game.Multiplayer;
using Kobura.Game.Multiplayer.Lobby;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Protocol.Creations;
using Kobura.Protocol.Rooms;

namespace Kobura.Game.UserContent.Worlds;

/// <summary>Worlds that players have built, to open a room in one of them.</summary>
[Screen("worlds-lobby")]
[MenuDoor("Worlds", "map", "Built by players, to meet in", Order = 13)]
public sealed class WorldsLobby : SideMenu
{
    public static MenuDoor Way { get; } = new("worlds-lobby", "Worlds", "map");

    protected override string Title => "Worlds";

    protected override string Icon => "map";

    protected override Widget Content()
    {
        var list = WorldList.Make(this, "Open a room there", (listed, _) => Host(listed));
        list.ShowEverybodys();
        return list;
    }

    protected override void OnHidden()
    {
        base.OnHidden();
        if (RoomVisit.Exists)
        {
            RoomVisit.Instance.LeaveLobby();
        }
    }

    private void Host(ListedCreation world)
    {
        Frame.Enabled = false;
        StartRoutine(Open());

        IEnumerable<Wait> Open()
        {
            yield return Wait.For(RoomVisit.Instance.EnterLobby());
            if (RoomVisit.Instance.Client is { State: ConnectionState.Connected } client)
            {
                var plan = new RoomPlan { Map = RoomPlan.Maps.First(static m => m.Scene == AllStaticMemberVariable.SCENE_GIRL_QZ_EMPTY), World = world.Id };
                client.Create(plan.Named(RoomNames.MakePretty(World.Random)), Hear);
            }
            else
            {
                Hear(RoomRefusal.NotConnected);
            }
        }
    }

    /// <summary>The map follows by itself; a refusal lets the player choose again.</summary>
    private void Hear(RoomRefusal answer)
    {
        if (answer != RoomRefusal.None)
        {
            Frame.Enabled = true;
            Reasons.Tell(World, answer);
        }
    }
}

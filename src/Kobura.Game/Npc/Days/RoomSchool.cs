using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Protocol.Rooms;
using Kobura.Stage;

namespace Kobura.Game.Npc;

/// <summary>Shares the school's settings in a room. The first master sets them, and later masters keep them.</summary>
[PartOf(Home.Room)]
public sealed class RoomSchool : Component
{
    protected override void OnFrame(float seconds)
    {
        if (World.Room is not { IsMaster: true, Room: { } room } client || room.Properties.ContainsKey(RoomKeys.School))
        {
            return;
        }

        client.ChangeRoom(new Dictionary<string, object?> { [RoomKeys.School] = SchoolSetup.Now.ToText() });
        Enabled = false;
    }
}

using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Protocol.Rooms;
using Kobura.Protocol.Social;

namespace Kobura.Game.Social;

/// <summary>A player writes to the room. The server cleans the text and drops what may not be said, so the writer too sees what comes back.</summary>
/// <param name="Text">May hold stickers and plain tags.</param>
/// <param name="Color">Name of a colour of the floating texts.</param>
[Deed(RoomLine.Deed, Every = 2.5f, AtOnce = 3, IsCounted = true, InTurn = true)]
public sealed record Speak(string Text, string Color) : RoomDeed
{
    public override void Happen(Doer by)
    {
        by.World.Interface.Screen<CanvasChatManager>()?.Hear(by, Text, Color);
    }

    public override void Refused(World world, RoomRefusal why)
    {
        world.Interface.Screen<CanvasChatManager>()?.GiveBack(Text);
        if (why != RoomRefusal.BadWords)
        {
            // What was bad the server tells by itself.
            world.Interface.Notice(why == RoomRefusal.Banned ? "You have been banned from Free Chat" : Reasons.Of(why), Roles.Failure);
        }
    }
}

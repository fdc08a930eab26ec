using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Protocol.Rooms;
using Kobura.Protocol.Social;

namespace Kobura.Game.Social;

/// <summary>The server cleans the text or refuses it; the writer sees the cleaned text, too.</summary>
/// <param name="Color">Name of a colour of the floating texts.</param>
[Deed(RoomLine.Deed, PauseSeconds = 2.5f, BurstSize = 3, IsLimitedByServer = true, InTurn = true)]
public sealed record Speak(string Text, string Color) : RoomDeed
{
    public override void Happen(Doer by)
    {
        by.World.Interface.Screen<CanvasChatManager>()?.Hear(by, Text, Color);
    }

    public override void Refused(World world, RoomRefusal why)
    {
        world.Interface.Screen<CanvasChatManager>()?.RestoreRefused(Text);

        // About forbidden words, the server sends its own message.
        if (why != RoomRefusal.BadWords)
        {
            world.Interface.Notice(why == RoomRefusal.Banned ? "You have been banned from Free Chat" : Reasons.Of(why), Roles.Failure);
        }
    }
}

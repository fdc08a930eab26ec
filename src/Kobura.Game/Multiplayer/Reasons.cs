/*
 * Turns the answers of the rooms client into words for the player. Tell picks the way to show a
 * refusal: two of them lead to an offer or a question that helps the player on, and the rest
 * become a notice with the text from Of.
 */
using Kobura.Engine;
using Kobura.Game.Accounts;
using Kobura.Protocol.Rooms;

namespace Kobura.Game.Multiplayer;

public static class Reasons
{
    /// <summary>
    /// NoTorch and NotVerified must be caught here, because Of has no text of its own for them and
    /// would only give its general last line.
    /// </summary>
    public static void Tell(World world, RoomRefusal refusal)
    {
        if (refusal == RoomRefusal.NoTorch)
        {
            Torchlight.Offer(world);
        }
        else if (refusal == RoomRefusal.NotVerified)
        {
            world.Interface.Ask(
                "For verified players only", "It doesn't take much: the next page tells what is still missing.",
                "Get verified", () => WelcomeAIManager.OpenVerification(world), "Not now");
        }
        else
        {
            world.Interface.Notice(Of(refusal), Roles.Failure);
        }
    }

    /// <summary>
    /// Exits without a case of their own read as leaving by choice.
    /// </summary>
    public static string Of(RoomExit exit) => exit switch
    {
        RoomExit.PutOut => "You were put out of the room",
        RoomExit.Replaced => "You play in another window now",
        RoomExit.Lost => "The connection to the room is lost",
        _ => "You left the room",
    };

    /// <summary>
    /// The last line also serves refusals that have no case here, so a new one needs a case to be
    /// explained.
    /// </summary>
    public static string Of(RoomRefusal refusal) => refusal switch
    {
        RoomRefusal.NotConnected => "The server can't be reached",
        RoomRefusal.ServerFull => "Too many players are online now. Try it again later",
        RoomRefusal.NoSuchRoom => "This room is gone",
        RoomRefusal.NameTaken => "There is a room of that name already",
        RoomRefusal.RoomFull => "This room is full",
        RoomRefusal.RoomClosed => "This room is closed",
        RoomRefusal.WrongPassword => "The password is wrong",
        RoomRefusal.PutOut => "You were put out of this room. Try it again in ten minutes",
        RoomRefusal.TooFast or RoomRefusal.TooMuch => "Wait a moment, then try it again",
        RoomRefusal.Malformed => "A room can't have that name",
        RoomRefusal.BadWords => "Nobody may write that",
        RoomRefusal.Banned => "You are banned from rooms. Your inbox says until when",
        _ => "This room can't be entered now",
    };
}

/*
 * Builds the two buttons that answer a friend request, for the inbox or another screen. The listed
 * LetterAnswer offers them only while the sender's tie is AddedBack; otherwise the letter gets no
 * buttons. Answers makes both through Choice, which hands the pressed button on to the action.
 */
using Kobura.Engine;
using Kobura.Protocol.Social;
using Kobura.Stage;

namespace Kobura.Game.Social;

internal static class FriendRequests
{
    [Listed]
    private static readonly LetterAnswer InInbox = new(
        Letter.FriendRequest, static (inbox, letter) => letter.From is { Ties: Ties.AddedBack } player ? Answers(inbox, player) : []);

    public static IEnumerable<Widget> Answers(Screen screen, ListedPlayer player) =>
    [
        Choice("Add", player, "check", Roles.Primary, b => Acquaintances.Instance.Add(screen, b, player)),
        Choice("Refuse", player, "close", Roles.Quiet, b => Acquaintances.Instance.Forget(screen, b, player)),
    ];

    public static Button Choice(string tip, ListedPlayer player, string icon, string role, Action<Button> clicked)
    {
        var button = new Button("", null, role, icon)
        {
            Name = $"{tip.ToLowerInvariant()} {player.Name}", Tip = tip, Padding = 8f, Width = 44f, IgnoresHastyClicks = true,
        };
        // Set after construction, because the action needs the finished button as its argument.
        button.Clicked = () => clicked(button);
        return button;
    }
}

/*
 * Lays out the friends screen, with tabs above one space that the people page and the privacy page
 * share, and makes the rows for friends and builders. Content creates both pages at once. Entry
 * chooses a row's buttons by the ties to the player, and CaptionOf its caption; both also look at
 * the room the friend is in. A click on a row opens the player's page through PlayerDoor.
 */
using Kobura.Engine;
using Kobura.Game.Builder;
using Kobura.Game.Multiplayer;
using Kobura.Protocol.Social;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Social;

public sealed partial class FriendsManager
{
    /// <summary>
    /// The Builders tab is there only if CanChooseBuilders holds, which moves Privacy from position
    /// 2 to 3. Code that reads the chosen position has to allow for both.
    /// </summary>
    private readonly Tabs _tabs = new(CanChooseBuilders ? ["Friends", "Blocked", "Builders", "Privacy"] : ["Friends", "Blocked", "Privacy"]) { Name = "friends-tabs" };
    private readonly ScrollList _list = new() { Name = "friends", RowHeight = PlayerListing.RowHeight };
    private readonly Widget _state = new();
    private readonly TextField _status = new("Your line for others")
    {
        Name = "status", Grow = 1f, MostLetters = 120,
        Tip = AllStaticMemberVariable.DRAGONS.longStatus ? "Up to 120 letters" : "Up to 40 letters, 120 with a special unlock",
    };
    private readonly Button _saveStatus = new("Say it", null, Roles.Button, "chat") { Name = "save-status" };
    private readonly Toggle _showsRoom = new() { Name = "shows-room" }, _showsPlay = new() { Name = "shows-play" }, _strangersWrite = new() { Name = "strangers-write" };
    private Widget _people = null!, _privacy = null!;

    protected override Widget Content()
    {
        _people = new Column
        {
            Gap = 14f,
            Children =
            {
                new Button("Find players", Search, Roles.Button, "search") { Name = "find-players" },
                new Widget { Grow = 1f, Children = { _list, _state } },
            },
        };
        _privacy = new Column
        {
            Gap = 14f,
            Children =
            {
                new Row { Gap = 10f, Children = { _status, _saveStatus } },
                new Button("Your page", () => PlayerDoor.OpenOwn(World, this), Roles.Button, "person") { Name = "own-page" },
                new SettingRow("Friends see my room", _showsRoom, "And can come there. Others only read who has opened a room."),
                new SettingRow("Others see how I play", _showsPlay, "How often and how long, when they scan you."),
                new SettingRow("Everybody can write to me", _strangersWrite, "Otherwise only friends and players to whom you write."),
            },
        };
        return new Column { Gap = 14f, Children = { _tabs, new Widget { Grow = 1f, Children = { _people, _privacy } } } };
    }

    /// <summary>
    /// The click needs a loaded Contacts.Circle. It takes the player out of Builders before calling
    /// List, so that List finds the circle already without them.
    /// </summary>
    private PlayerListing Builder(ListedPlayer player) => new(
        player, new Label("You see what they place"), () => PlayerDoor.Open(World, player, this), FriendRequests.Choice("Hide what they place", player, "close", Roles.Quiet, _ =>
        {
            BuildingGround.Welcome(World, player.Id, false);
            Contacts.Circle!.Builders.Remove(player);
            List();
        }));

    /// <summary>
    /// Only friends in another room get a Join button. Friends in this room or in none fall through
    /// to the empty case, as do requests that wait for an answer.
    /// </summary>
    private PlayerListing Entry(ListedFriend friend)
    {
        var player = friend.Player;
        return new PlayerListing(player, new Label(CaptionOf(friend)), () => PlayerDoor.Open(World, player, this), player.Ties switch
        {
            Ties.AddedBack => [.. FriendRequests.Answers(this, player)],
            Ties.Blocked => [FriendRequests.Choice("Hear again", player, "close", Roles.Quiet, b => Contacts.Forget(this, b, player))],
            Ties.Friends when IsElsewhere(friend) => [new Button("Join", () => Follow(this, Frame, friend.Room), Roles.Primary, "door") { Name = "join " + player.Name }],
            _ => [],
        });
    }

    /// <summary>
    /// An empty Room means that no room is known for the friend, so there is nowhere to follow
    /// them.
    /// </summary>
    internal static bool IsElsewhere(ListedFriend friend) => friend.Room.Length > 0 && !IsHere(friend);

    /// <summary>
    /// Outside a room the left side is null, which equals no name, not even an empty one, so the
    /// answer is false.
    /// </summary>
    private static bool IsHere(ListedFriend friend) => GameState.World.Room?.Room?.Name == friend.Room;

    /// <summary>
    /// The first fitting case wins, so the order matters: ties come before whereabouts, and a room
    /// before merely being online. The time last seen is used only when nothing else fits, and it
    /// may be unknown.
    /// </summary>
    private static string CaptionOf(ListedFriend friend) => friend.Player.Ties switch
    {
        Ties.AddedBack => "Wants to be your friend",
        Ties.Added => "Has not answered yet",
        Ties.Blocked => "",
        _ when IsHere(friend) => "Is in this room",
        _ when friend.Room.Length > 0 => "Is in a room",
        _ when friend.IsOnline => "Is playing now",
        _ => friend.Seen is { } seen ? Ago.Of(seen) : "",
    };
}

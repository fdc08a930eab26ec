using System.Globalization;
using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Protocol.Social;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;
using Kobura.Stage.Saves;

namespace Kobura.Game.Social;

/// <summary>The player's friends and blocked players, by their account numbers. The server keeps the list; this is a copy.</summary>
[PartOf(Home.Game)]
public sealed class Acquaintances : Manager<Acquaintances>
{
    /// <summary>Seconds before the game asks the server again after a failure.</summary>
    private const float AskAgain = 5f;

    /// <summary>Receiver number that stands for the whole school.</summary>
    private const long ToAll = 0;

    private float _untilAgain = float.PositiveInfinity;

    /// <summary>Friends, requests, blocked players and the player's settings for them; null until the server has sent them.</summary>
    public Circle? Circle { get; private set; }

    /// <summary>The player's last search for a name. The next search begins with it.</summary>
    public string LastSearch { get; set; } = "";

    /// <summary>The unsent message to the whole school. It survives the end of the game.</summary>
    public string Unsent
    {
        get => Mailbox.Instance.UnsentTo(ToAll) is var text && UnsentPhoto > 0 ? text : text.Replace($"{StickerSigns.Photo}", "", StringComparison.Ordinal);
        set => Mailbox.Instance.KeepUnsent(ToAll, value);
    }

    /// <summary>The last message that the server refused, until the player changes it.</summary>
    public string Refused { get; set; } = "";

    /// <summary>Number of the photo for which <see cref="StickerSigns.Photo"/> stands in the unsent message; 0 for none.</summary>
    public long UnsentPhoto { get; set; }

    /// <summary>Raised after the server has sent the list.</summary>
    public event Action? Changed;

    public IEnumerable<ListedPlayer> Friends => PeopleWith(Ties.Friends);

    private IEnumerable<ListedPlayer> Blocked => PeopleWith(Ties.Blocked);

    /// <summary>An icon behind the names of friends in rooms, since strangers can have a similar name and look. Empty for strangers.</summary>
    /// <param name="account">The account of the named player.</param>
    public string FriendSign(long? account) => Friends.Any(f => f.Id == account) ? $" <icon={PlayerListing.OfFriends}>" : "";

    public bool IsFriend(long? account) => Friends.Any(f => f.Id == account);

    /// <summary>The names of all blocked players. Players in the room count by their present names, so a new name doesn't end a block.</summary>
    private IEnumerable<string> BlockedNames => Blocked.Select(b => World.Room?.Players.FirstOrDefault(p => p.Account == b.Id)?.Name ?? b.Name);

    /// <summary>Loads the list from the server. Calls <paramref name="done"/> with true if the server answered.</summary>
    public void Load(Action<bool>? done = null) =>
        WebApi.Ask(this, "getAllmyFriends", [new("builders", string.Join(',', SaveGame.Instance.newJSON.jsonConfig.building.buildersShown))], reply =>
        {
            var circle = Records.TryFromJson<Circle>(reply.Text);
            _untilAgain = circle is null ? AskAgain : float.PositiveInfinity;
            if (circle is not null)
            {
                Circle = circle;
                Changed?.Invoke();
            }

            done?.Invoke(circle is not null);
        });

    public bool IsBlocked(long account) => Blocked.Any(p => p.Id == account) || Circle?.Gone.Contains(account) == true;

    /// <summary>Whether a player is blocked, for texts that only know the name.</summary>
    public bool IsBlocked(string name) => BlockedNames.Contains(name, StringComparer.OrdinalIgnoreCase);

    /// <summary>Whether a chat line is by a blocked player. The writer's name stands before the colon; lines without a writer are the game's own.</summary>
    [Listed]
    private static readonly MutedText Muted = new(static line => Message.Read(line, default).Sender is { Length: > 0 } sender && Instance.IsBlocked(sender));

    /// <summary>Changes the status line beside the player's name. <paramref name="done"/> gets the line as the server saved it.</summary>
    public void SetStatus(Screen screen, Widget pressed, string text, Action<string> done)
    {
        screen.Send("updateUserStatus", pressed, reply =>
        {
            done(StickerSigns.FromTags(reply[1]));
            AudioManagerArchive.Instance.playAudioSucess();
            screen.Interface.Notice("Status has been updated", Roles.Success);
            Load();
        }, [new("user_status", StickerSigns.ToTags(text))]);
    }

    /// <summary>Sends a friend request, or accepts one.</summary>
    public void Add(Screen screen, Widget pressed, ListedPlayer player, Action? done = null) =>
        Send(screen, "addNewFriend", "new_friend", pressed, player, done, () => player.Ties = (player.Ties & ~Ties.Blocked) | Ties.Added);

    /// <summary>Ends a friendship or a block, or withdraws or refuses a request.</summary>
    public void Forget(Screen screen, Widget pressed, ListedPlayer player, Action? done = null) =>
        Send(screen, "deleteFriend", "player", pressed, player, done, () => player.Ties = Ties.None);

    public void Block(Screen screen, Widget pressed, ListedPlayer player, Action? done = null) => screen.Interface.Ask(
        $"Block \"{player.Name}\"?",
        "You hear and see nothing more of them, and they can't come into your rooms. They are not told. Under \"Friends\" you choose who else can write to you.",
        "Block", () => Send(screen, "blockForever", "player", pressed, player, done, () =>
        {
            player.Ties = Ties.Blocked;
            CanvasLoggerManager.Instance.Forget(player.Name);
        }), "Cancel", destroys: true);

    protected override void OnFrame(float seconds)
    {
        _untilAgain -= World.Time.RealDelta;
        if (_untilAgain < 0f)
        {
            _untilAgain = float.PositiveInfinity;
            Load();
        }
    }

    private IEnumerable<ListedPlayer> PeopleWith(Ties ties) => Circle?.People.Where(p => p.Player.Ties == ties).Select(static p => p.Player) ?? [];

    private void Send(Screen screen, string func, string field, Widget pressed, ListedPlayer player, Action? done, Action change)
    {
        screen.Send(func, pressed, reply =>
        {
            change();
            AudioManagerArchive.Instance.playAudioSucess();
            if (reply.Message.Length > 0)
            {
                screen.Interface.Notice(reply.Message, Roles.Success);
            }

            Load();
            Mailbox.Instance.Look();
            done?.Invoke();
        }, [new(field, player.Id.ToString(CultureInfo.InvariantCulture))]);
    }
}

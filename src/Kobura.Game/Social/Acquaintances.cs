/*
 * Keeps the player's circle of friends, requests and blocks, and answers the questions of other
 * code about it. Load replaces the whole Circle with the server's reply and raises Changed. Add,
 * Forget and Block go through Send, which changes the ties of the given player when the reply
 * comes and then loads the circle again, so the server has the last word. If a reply can't be
 * read, the old Circle stays and OnFrame loads again after a pause.
 */
using System.Globalization;
using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Protocol.Social;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;
using Kobura.Stage.Saves;

namespace Kobura.Game.Social;

/// <summary>The player's friends, open friend requests and blocked players, as the server last sent them.</summary>
[PartOf(Home.Game)]
public sealed class Acquaintances : Manager<Acquaintances>
{
    private const float RetrySeconds = 5f;

    private const long WholeSchoolId = 0;

    /// <summary>
    /// Infinity means that no retry is planned, since subtracting frame times from it leaves it
    /// infinite.
    /// </summary>
    private float _secondsUntilRetry = float.PositiveInfinity;

    /// <summary>Null until the server has sent it.</summary>
    public Circle? Circle { get; private set; }

    public string LastSearch { get; set; } = "";

    public string UnsentSchoolMessage
    {
        // Without a kept photo id, the photo sign would stand for nothing, so it is taken out of
        // the text.
        get => Mailbox.Instance.UnsentTo(WholeSchoolId) is var text && UnsentPhotoId > 0 ? text : text.Replace($"{StickerSigns.PhotoSign}", "", StringComparison.Ordinal);
        set => Mailbox.Instance.KeepUnsent(WholeSchoolId, value);
    }

    public string RefusedSchoolMessage { get; set; } = "";

    /// <summary>The photo for which <see cref="StickerSigns.PhotoSign"/> stands in the unsent message; 0 for none.</summary>
    public long UnsentPhotoId { get; set; }

    public event Action? Changed;

    /// <summary>
    /// Contains only players whose ties equal Friends exactly, and is empty until the circle has
    /// come.
    /// </summary>
    public IEnumerable<ListedPlayer> Friends => PeopleWith(Ties.Friends);

    private IEnumerable<ListedPlayer> Blocked => PeopleWith(Ties.Blocked);

    /// <summary>Tells friends from strangers with a similar name and look. Empty for strangers.</summary>
    public string FriendSign(long? account) => Friends.Any(f => f.Id == account) ? $" <icon={PlayerListing.FriendIcon}>" : "";

    public bool IsFriend(long? account) => Friends.Any(f => f.Id == account);

    /// <summary>Contains the present names of players in the room, so that a new name doesn't end a block.</summary>
    private IEnumerable<string> BlockedNames => Blocked.Select(b => World.Room?.Players.FirstOrDefault(p => p.Account == b.Id)?.Name ?? b.Name);

    public void Load(Action<bool>? done = null) =>
        WebApi.Ask(this, "getAllmyFriends", [new("builders", string.Join(',', SaveGame.Instance.newJSON.jsonConfig.building.buildersShown))], reply =>
        {
            var circle = Records.TryFromJson<Circle>(reply.Text);
            // Only an unreadable reply plans a retry. A good one also cancels a retry that was
            // still planned.
            _secondsUntilRetry = circle is null ? RetrySeconds : float.PositiveInfinity;
            if (circle is not null)
            {
                Circle = circle;
                Changed?.Invoke();
            }

            // Runs after Changed, and also on failure, with false.
            done?.Invoke(circle is not null);
        });

    /// <summary>
    /// Accounts in Gone count as blocked too, although they aren't among the people with ties.
    /// </summary>
    public bool IsBlocked(long account) => Blocked.Any(p => p.Id == account) || Circle?.Gone.Contains(account) == true;

    /// <summary>For texts that contain only the name of their writer, not the account.</summary>
    public bool IsBlocked(string name) => BlockedNames.Contains(name, StringComparer.OrdinalIgnoreCase);

    /// <summary>
    /// A line is muted only if a sender can be read from it, so lines without one stay visible.
    /// </summary>
    [Listed]
    private static readonly MutedText Muted = new(static line => Message.Parse(line, default).Sender is { Length: > 0 } sender && Instance.IsBlocked(sender));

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
            // Replaces all earlier ties, so a friend becomes blocked and nothing else. Add does it
            // differently: it clears the Blocked flag, sets Added and keeps the other flags.
            player.Ties = Ties.Blocked;
            CanvasLoggerManager.Instance.RemoveAllAbout(player.Name);
        }), "Cancel", destroys: true);

    protected override void OnFrame(float seconds)
    {
        _secondsUntilRetry -= World.Time.RealDelta;
        if (_secondsUntilRetry < 0f)
        {
            // Has to be set before loading. Otherwise the time would stay below zero, and each
            // frame until the reply would send another request.
            _secondsUntilRetry = float.PositiveInfinity;
            Load();
        }
    }

    /// <summary>
    /// Compares for equality and doesn't test single flags: somebody with Friends and a further
    /// flag would be in neither list. The query is lazy, so it runs through the people anew at each
    /// use.
    /// </summary>
    private IEnumerable<ListedPlayer> PeopleWith(Ties ties) => Circle?.People.Where(p => p.Player.Ties == ties).Select(static p => p.Player) ?? [];

    private void Send(Screen screen, string func, string field, Widget pressed, ListedPlayer player, Action? done, Action change)
    {
        screen.Send(func, pressed, reply =>
        {
            // Changes the caller's own object first, so that done already sees the new ties while
            // the reload is still under way.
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

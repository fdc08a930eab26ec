/*
 * Shows the school chat, polls it for new messages and sends the player's own. Say only puts a
 * text into a queue; OnFrame counts down and starts both the next poll through Ask and the next
 * queued message through Send. Replies to both end in Take, which appends the new rows and trims
 * the oldest. Renew empties the view when the friend or the amount changes and raises
 * _renewalNumber, by which late replies are recognised. Unsent and refused texts are kept in
 * Acquaintances.Instance, so they outlast the page.
 */
using System.Globalization;
using System.Text;
using Kobura.Engine;
using Kobura.Game.Cards;
using Kobura.Game.Interactions;
using Kobura.Game.Multiplayer;
using Kobura.Game.Multiplayer.Lobby;
using Kobura.Game.Player;
using Kobura.Protocol.Social;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;
using Kobura.Stage.Saves;

namespace Kobura.Game.Social;

[Screen("global-chat")]
[MenuDoor("School chat", "chat", Order = 38, IsInStartMenu = true)]
public sealed partial class GlobalChatManager : SideMenu
{
    private const string NewMessagesText = "New messages below";

    /// <summary>
    /// Pauses between requests are counted in these ticks: 5 ticks are 3.5 seconds after a renewal,
    /// 7 ticks are 4.9 seconds otherwise.
    /// </summary>
    private const float TickSeconds = 0.7f;

    // Seconds between two messages of the player.
    private const float Cooldown = 3f;

    private const int FirstRequestPauseTicks = 5;

    private const int RequestPauseTicks = 7;

    private const int MostWaitingMessages = 3;

    private static readonly MenuDoor Entrance = new("global-chat", "School chat", "chat");

    // Without a room, the button beside the clock already opens this chat.
    [Listed(Order = 15)]
    private static readonly PauseRow PauseMenuButton = new(static pause => new Button(Entrance.Title, () => Open(pause.World), icon: Entrance.Icon)
    {
        Name = Entrance.Screen,
        Visible = pause.World.Room is not null || pause.World.Interface.Screen<CanvasChatManager>() is null,
    });

    /// <summary>
    /// Runs parallel to the children of _list: the same index is the same message, oldest first.
    /// Whatever adds or removes a row has to do so in both.
    /// </summary>
    private readonly List<ChatRow> _rows = [];

    private readonly Queue<string> _waitingMessages = [];

    // Seconds until the next request for messages, and until the next waiting message may be sent.
    private float _left, _secondsUntilMessage;

    /// <summary>
    /// Each request remembers this number when it starts. If it has changed by the time of the
    /// reply, the reply belongs to a view that was cleared.
    /// </summary>
    private int _renewalNumber;
    /// <summary>
    /// _isAsking holds back the timer and the button for looking again while a poll is under way.
    /// _hasNews says that rows came in below while the player was reading further up.
    /// </summary>
    private bool _isAsking, _hasNews;

    protected override string Title => Entrance.Title;

    protected override string Icon => Entrance.Icon;

    protected override Widget First => _text;

    private static JSONConfig Config => SaveGame.Instance.newJSON.jsonConfig;

    private int Amount => Amounts[_amount.Index];

    /// <summary>
    /// Entry 0 is "Everybody" and gives 0, so the friends are shifted by one: entry 3 is
    /// _friends[2].
    /// </summary>
    private long FriendId => _friend.Index == 0 ? 0 : _friends[_friend.Index - 1].Id;

    public static void Open(World world) => Open(world, Entrance);

    public static void Mention(World world, ListedPlayer player, SideMenu from)
    {
        Open(world, Entrance, from);
        world.Interface.Screen<GlobalChatManager>()?.Write($"{StickerSigns.MentionSign}{player.Name} ");
    }

    public static void SharePhoto(World world, long photo, SideMenu? from = null)
    {
        Open(world, Entrance, from);
        // The text carries only a sign for the photo; the id waits here until Send finds the sign.
        // Earlier signs are taken out of the written text, so that exactly one remains.
        Acquaintances.Instance.UnsentPhotoId = photo;
        string written = Acquaintances.Instance.UnsentSchoolMessage.Replace($"{StickerSigns.PhotoSign}", "", StringComparison.Ordinal).Trim();
        world.Interface.Screen<GlobalChatManager>()?.Write($"{StickerSigns.PhotoSign} {written}");
    }

    protected override void OnBuilt()
    {
        ShowUnsent();
        // With the first change by the player the refused text is given up, and the field's text
        // counts as unsent from then on.
        _text.Changed = static text => (Acquaintances.Instance.UnsentSchoolMessage, Acquaintances.Instance.RefusedSchoolMessage) = (text, "");
        _text.Entered = _ => Say();
        _send.Clicked = Say;
        _whisper.Clicked = Whisper;
        _mail.Clicked = () => ConversationPage.Open(World, _friends[_friend.Index - 1], this);
        _again.Clicked = LookAgain;
        _cards.Clicked = () =>
        {
            Close();
            TCG_Manager.Instance.OnClick_ShowCanvas();
        };
        _status.Clicked = () => Acquaintances.Instance.SetStatus(this, _status, _text.Text.Trim(), Write);
        _people.Clicked = () =>
        {
            // The panel must be toggled first, because ShowWriters fills it only while it is
            // visible.
            TogglePanel(_writers);
            ShowWriters();
        };
        _look.Clicked = () => TogglePanel(_looks);
        _sticker.Clicked = () => TogglePanel(_stickers);
        _friend.Changed = _ => Renew();
        _amount.Changed = _ => Renew();
        // Entry 0 means no background, so Count itself is still valid: with 5 backgrounds the
        // range is 0 to 5. A saved number outside it is pulled to the nearest end.
        _background.SetSilently(Math.Clamp(Config.bgHighlighGlobalChat, 0, ChatStyles.Backgrounds.Count));
        _background.Changed = SaveBackground;
        ShowPrefixes();
        Renew();
        Acquaintances.Instance.Changed += ListFriends;
    }

    protected override void OnHidden()
    {
        // OnFrame won't empty the queue once the page is hidden, so the remaining texts go out at
        // once, without the cooldown.
        while (_waitingMessages.TryDequeue(out string? next))
        {
            Send(next);
        }

        Acquaintances.Instance.Changed -= ListFriends;
        base.OnHidden();
    }

    private void ListFriends()
    {
        // Read before _friends is replaced, because the selected index refers to the old list.
        long chosen = FriendId;
        _friends = Friends();
        _friend.Options = ["Everybody", .. _friends.Select(static f => f.Name)];
        // A friend who is gone gives -1, and the 1 added turns that into entry 0, "Everybody".
        // Only then does the id differ from the chosen one, and the view is renewed; otherwise the
        // rows stay.
        _friend.SetSilently(_friends.FindIndex(f => f.Id == chosen) + 1);
        if (FriendId != chosen)
        {
            Renew();
        }
    }

    protected override void OnFrame(float seconds)
    {
        base.OnFrame(seconds);
        _secondsUntilMessage -= World.Time.RealDelta;
        if (_secondsUntilMessage <= 0f && _waitingMessages.TryDequeue(out string? next))
        {
            Send(next);
        }

        if (_hasNews && _view.IsAtEnd)
        {
            (_hasNews, _state.Text) = (false, "");
        }

        // While a request is under way the left side is false and _left isn't counted down, so the
        // pause runs from the reply, not from the request.
        if (!_isAsking && (_left -= World.Time.RealDelta) <= 0f)
        {
            Ask(RequestPauseTicks);
        }
    }

    private void Renew()
    {
        // Must be raised before Ask, which remembers it. A request still under way isn't waited
        // for; its reply is dropped.
        _renewalNumber++;
        _rows.Clear();
        _list.Children.Clear();
        _whisper.Visible = _mail.Visible = FriendId != 0;
        _state.Text = "";
        Ask(FirstRequestPauseTicks);
    }

    private void Ask(int pause)
    {
        _isAsking = true;
        int turn = _renewalNumber;
        WebApi.Ask(this, "archiveGlobalPoll", [.. Known, new("friend", Text(FriendId))], reply =>
        {
            // Returns before _isAsking and _left are touched, since they belong to the newer
            // request now.
            if (turn != _renewalNumber)
            {
                return;
            }

            (_isAsking, _left) = (false, pause * TickSeconds);
            var page = Records.TryFromJson<ChatPage>(reply.Text);
            // A good reply clears an earlier error, but the hint about new messages stays until
            // the player has scrolled to the end.
            _state.Text = page is null ? "The server can't be reached. It is tried again." : _hasNews ? NewMessagesText : "";
            if (page is not null)
            {
                Take(page.Rows);
                _state.Text = _state.Text.Length == 0 && IsAlone ? RoomsMenu.OwnServerHint : _state.Text;
            }
        });
    }

    /// <summary>
    /// True if there is at least one row with a sender and all such rows are the player's own. Rows
    /// without a sender don't count.
    /// </summary>
    private bool IsAlone => GameState.IsServerHere && _rows.Exists(static r => r.From is not null)
        && _rows.TrueForAll(static r => r.From is null || r.From.Name == AllStaticMemberVariable.MP_PLAYERS_USER_NAME);

    /// <summary>
    /// Goes along with polls and with sent messages, so the reply to a sent message also brings
    /// what was written since the last known row. Without rows the id is 0.
    /// </summary>
    private ExtraParam[] Known => [new("last", Text(_rows.Count == 0 ? 0 : _rows[^1].Id)), new("amount", Text(Amount))];

    private void Take(List<ChatRow> rows)
    {
        bool isFirst = _rows.Count == 0;
        // Replies to a poll and to a sent message can overlap, so only ids above the last one
        // count: after row 41, a reply with 40, 41 and 42 adds just 42. isFirst is tested first
        // because an empty list has no last row.
        var fresh = rows.Where(r => isFirst || r.Id > _rows[^1].Id).ToList();
        if (fresh.Count == 0)
        {
            return;
        }

        // Has to be read before rows are added, as they move the end away from where the player
        // is.
        bool wasAtEnd = isFirst || _view.IsAtEnd;
        _rows.AddRange(fresh);
        _list.Children.Add(fresh.Select(Entry));
        // Drops the oldest rows from both lists: with an amount of 50 and 53 rows, the first three
        // go.
        for (; _rows.Count > Amount; _rows.RemoveAt(0))
        {
            _view.TakeOut(_list.Children[0]);
        }

        // No sound for the first page, nor when all new rows are the player's own.
        if (!isFirst && fresh.Any(static r => r.From?.Name != AllStaticMemberVariable.MP_PLAYERS_USER_NAME))
        {
            AudioManagerArchive.Instance.playPlayerHasChatted();
        }

        ShowWriters();

        if (wasAtEnd)
        {
            _view.ScrollToEnd();
        }
        else
        {
            (_hasNews, _state.Text) = (true, NewMessagesText);
        }
    }

    private void TogglePanel(Widget one)
    {
        bool wasAtEnd = _view.IsAtEnd;
        foreach (var each in (Widget[])[_writers, _looks, _stickers])
        {
            // Closes the other panels and flips the given one, so at most one is open and a second
            // click closes it.
            each.Visible = each == one && !each.Visible;
        }

        if (wasAtEnd)
        {
            _view.ScrollToEnd();
        }
    }

    private void ShowWriters()
    {
        if (_writers.Visible)
        {
            // OfType leaves out rows without a sender, and a player who wrote several times gets
            // one button.
            _writers.Children.Set(_rows.Select(static r => r.From).OfType<ListedPlayer>()
                .DistinctBy(static p => p.Id).OrderBy(static p => p.Name, StringComparer.CurrentCultureIgnoreCase)
                .Select(p => new Button(p.Name, () => PlayerDoor.Open(World, p, this), Roles.Button) { Name = "wrote " + p.Name, Padding = new Edges(10f, 5f) }));
        }
    }

    private void LookAgain()
    {
        if (!_isAsking)
        {
            Ask(RequestPauseTicks);
        }
    }

    private void SaveLook()
    {
        SaveGame.Instance.autoSaveReturn();
        // The messages stay the same, but their widgets are made anew so that they take on the
        // saved look.
        _list.Children.Set(_rows.Select(Entry));
    }

    private void Say()
    {
        string text = _text.Text.Trim();
        // With three texts waiting, a fourth is refused and stays in the field. OnFrame sends the
        // waiting ones at least 3 seconds apart.
        if (text.Length > 0 && _waitingMessages.Count == MostWaitingMessages)
        {
            Interface.Notice("You write very fast. Wait a moment", Roles.Failure);
        }
        else if (text.Length > 0)
        {
            _waitingMessages.Enqueue(text);
            _text.Text = "";
            _text.Focus();
            _stickers.Visible = false;
        }
    }

    private void Send(string typed)
    {
        // The cooldown starts with the attempt, whether or not the server accepts the message.
        _secondsUntilMessage = Cooldown;
        int turn = _renewalNumber;
        long photo = typed.Contains(StickerSigns.PhotoSign, StringComparison.Ordinal) ? Acquaintances.Instance.UnsentPhotoId : 0;
        string text = StickerSigns.ToTags(StickerSigns.PutNameFirst(typed)).Trim();
        // A text that begins with an at sign, normal or full width, gets no style tags, since a
        // tag in front would keep it from starting with the name it is addressed to.
        string prefix = text is "" or ['@' or '＠', ..] ? "" : string.Concat(Prefixes.Where(static p => HasPrefix(p.Tag)).Select(static p => p.Tag));
        string background = _background.Index == 0 ? "" : ChatStyles.Backgrounds[_background.Index - 1];

        // Send the friend's account too, since another player can take over the name.
        long friend = _friends.Find(f => text.Replace('＠', '@').Replace('：', ':').StartsWith($"@{f.Name}:", StringComparison.OrdinalIgnoreCase))?.Id ?? 0;

        // "Acquaintances" sends it, so that a refused text comes back even if the chat was closed.
        WebApi.Ask(Acquaintances.Instance, "archiveChatMessageGlobal",
        [
            .. Known, new("user_message", prefix + text), new("bg_highlight", background), new("photo", photo == 0 ? "" : Text(photo)),
            new("friend", friend == 0 ? "" : Text(friend)),
        ], reply =>
        {
            var page = Records.TryFromJson<ChatPage>(reply.Text);
            // Null covers both a reply that can't be read as a page and a page without a status. A
            // status not named here shows the server's own message.
            string? trouble = page?.Status switch
            {
                "OK" => null,
                "BAD_WORD" => $"Watch your language or you will get banned from FREE CHAT! {page.Message}",
                "BANNED_SHORT" => "You have been banned from CHAT for 2 days",
                "BANNED_LONG" => "You have been banned from CHAT for 7 days",
                "BANNED" => "You have been banned from Free Chat",
                "WAIT" => "You write very fast. Wait a moment",
                null => reply is { Status: "FAIL", Message: { Length: > 0 } refusal } ? refusal : BlankState.NoServerText,
                _ => page.Message,
            };
            if (trouble is not null)
            {
                Acquaintances.Instance.World.Interface.Notice(trouble, Roles.Failure);
                // Gives back the text as typed, not the converted one with tags, so that the
                // player can send it again.
                RestoreRefused(typed);
                return;
            }

            if (IsDestroyed)
            {
                return;
            }

            if (page!.Message.Length > 0)
            {
                Interface.Notice(page.Message, Roles.Success);
            }

            // After a renewal the rows would belong to the former view, though the message itself
            // was sent.
            if (turn == _renewalNumber)
            {
                // With a friend chosen, only rows by that friend or by the player may enter the
                // view.
                Take(FriendId == 0 ? page.Rows : [.. page.Rows.Where(r => r.From?.Id == FriendId || r.From?.Name == AllStaticMemberVariable.MP_PLAYERS_USER_NAME)]);
            }
        });
    }

    /// <summary>If the field holds another text, a notice shows the refused one: a whisper appended to a public text would become public.</summary>
    private static void RestoreRefused(string text)
    {
        var known = Acquaintances.Instance;
        // Only one text fits the field. If two messages are refused in turn, the first returns to
        // the field and the second appears in a notice.
        if (known.UnsentSchoolMessage.Length + known.RefusedSchoolMessage.Length > 0)
        {
            known.World.Interface.Notice($"Not sent: \"{RichText.Plain(StickerSigns.ToTags(text))}\"", Roles.Failure);
            return;
        }

        known.RefusedSchoolMessage = text;
        // If the chat is closed, the text waits in Acquaintances until OnBuilt shows it.
        known.World.Interface.Screen<GlobalChatManager>()?.ShowUnsent();
    }

    private void ShowUnsent()
    {
        var known = Acquaintances.Instance;
        bool isRefused = known.UnsentSchoolMessage.Length == 0;
        _text.SetSilently(isRefused ? known.RefusedSchoolMessage : known.UnsentSchoolMessage);
        // A refused text is selected as a whole, so typing replaces it; an unsent one gets the
        // cursor at its end. For "hello" that is 0 to 5 or 5 to 5.
        _text.Select(isRefused ? 0 : _text.Text.Length, _text.Text.Length);
    }

    /// <summary>
    /// Needs a chosen friend, as entry 0 would give the index -1; Renew shows the button only then.
    /// Send recognises this form, an at sign, the name and a colon, and adds the friend's id.
    /// </summary>
    private void Whisper() => Write($"@{_friends[_friend.Index - 1].Name}: {_text.Text}");

    private void Write(string text)
    {
        _text.Text = text;
        _text.Select(_text.Text.Length, _text.Text.Length);
        _text.Focus();
    }

    private static void SaveBackground(int index)
    {
        Config.bgHighlighGlobalChat = index;
        SaveGame.Instance.autoSaveReturn();
    }

    /// <summary>
    /// The setting holds all active tags joined into one text and encoded, so a tag is active if it
    /// occurs anywhere in it.
    /// </summary>
    private static bool HasPrefix(string tag) => AllStaticMemberVariable.Base64Decode(Config.prefixGLobalbase64).Contains(tag, StringComparison.Ordinal);

    /// <summary>Styles can be combined, but not two colours or two alignments. The plain style has no tag and removes all others.</summary>
    private void TogglePrefix(string tag)
    {
        // The part before "=" is the kind. Choosing "<color=red>" while "<color=blue>" is active
        // drops blue as the same kind and adds red; choosing red again drops it and adds nothing.
        string kind = tag.Split('=')[0];
        string[] kept = [.. Prefixes.Select(static p => p.Tag).Where(t => tag.Length > 0 && t.Length > 0 && HasPrefix(t) && t.Split('=')[0] != kind)];
        // HasPrefix still reads the old setting here, since the right side is worked out before
        // the assignment. That is how a second click is told from a first.
        Config.prefixGLobalbase64 = Convert.ToBase64String(Encoding.UTF8.GetBytes(string.Concat(kept) + (HasPrefix(tag) ? "" : tag)));
        SaveGame.Instance.autoSaveReturn();
        ShowPrefixes();
    }

    private static string Text(long number) => number.ToString(CultureInfo.InvariantCulture);
}

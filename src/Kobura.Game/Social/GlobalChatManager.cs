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

/// <summary>The chat of the whole school, in the start menu and in maps. While open, it asks the server for new messages.</summary>
[Screen("global-chat")]
[MenuDoor("School chat", "chat", Order = 38, IsFirst = true)]
public sealed partial class GlobalChatManager : SideMenu
{
    private const string Below = "New messages below";

    private const float Tick = 0.7f;

    // Seconds between two messages of the player.
    private const float Cooldown = 3f;

    private const int TicksAtFirst = 5;

    private const int TicksLater = 7;

    private const int MostSoon = 3;

    private static readonly MenuDoor Way = new("global-chat", "School chat", "chat");

    // Without a room, the button beside the clock already opens this chat.
    [Listed(Order = 15)]
    private static readonly PauseRow InPause = new(static pause => new Button(Way.Title, () => Open(pause.World), icon: Way.Icon)
    {
        Name = Way.Screen,
        Visible = pause.World.Room is not null || pause.World.Interface.Screen<CanvasChatManager>() is null,
    });

    private readonly List<ChatRow> _rows = [];

    private readonly Queue<string> _soon = [];

    // Seconds until the next request for messages, and until the player's next message.
    private float _left, _sent;

    private int _turn;
    private bool _isAsking, _hasNews;

    protected override string Title => Way.Title;

    protected override string Icon => Way.Icon;

    protected override Widget First => _text;

    private static JSONConfig Config => SaveGame.Instance.newJSON.jsonConfig;

    private int Amount => Amounts[_amount.Index];

    private long Friend => _friend.Index == 0 ? 0 : _friends[_friend.Index - 1].Id;

    public static void Open(World world) => Open(world, Way);

    /// <summary>Everybody can read such a message.</summary>
    public static void Mention(World world, ListedPlayer player, SideMenu from)
    {
        Open(world, Way, from);
        world.Interface.Screen<GlobalChatManager>()?.Write($"{StickerSigns.At}{player.Name} ");
    }

    public static void Show(World world, long photo, SideMenu? from = null)
    {
        Open(world, Way, from);
        Acquaintances.Instance.UnsentPhoto = photo;
        string written = Acquaintances.Instance.Unsent.Replace($"{StickerSigns.Photo}", "", StringComparison.Ordinal).Trim();
        world.Interface.Screen<GlobalChatManager>()?.Write($"{StickerSigns.Photo} {written}");
    }

    protected override void OnBuilt()
    {
        ShowUnsent();
        _text.Changed = static text => (Acquaintances.Instance.Unsent, Acquaintances.Instance.Refused) = (text, "");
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
            OpenOnly(_writers);
            ShowWriters();
        };
        _look.Clicked = () => OpenOnly(_looks);
        _sticker.Clicked = () => OpenOnly(_stickers);
        _friend.Changed = _ => Renew();
        _amount.Changed = _ => Renew();
        _background.SetSilently(Math.Clamp(Config.bgHighlighGlobalChat, 0, ChatStyles.Backgrounds.Count));
        _background.Changed = SaveBackground;
        ShowPrefixes();
        Renew();
        Acquaintances.Instance.Changed += ListFriends;
    }

    protected override void OnHidden()
    {
        while (_soon.TryDequeue(out string? next))
        {
            Send(next);
        }

        Acquaintances.Instance.Changed -= ListFriends;
        base.OnHidden();
    }

    private void ListFriends()
    {
        long chosen = Friend;
        _friends = Friends();
        _friend.Options = ["Everybody", .. _friends.Select(static f => f.Name)];
        _friend.SetSilently(_friends.FindIndex(f => f.Id == chosen) + 1);
        if (Friend != chosen)
        {
            Renew();
        }
    }

    protected override void OnFrame(float seconds)
    {
        base.OnFrame(seconds);
        _sent -= World.Time.RealDelta;
        if (_sent <= 0f && _soon.TryDequeue(out string? next))
        {
            Send(next);
        }

        if (_hasNews && _view.IsAtEnd)
        {
            (_hasNews, _state.Text) = (false, "");
        }

        if (!_isAsking && (_left -= World.Time.RealDelta) <= 0f)
        {
            Ask(TicksLater);
        }
    }

    private void Renew()
    {
        _turn++;
        _rows.Clear();
        _list.Children.Clear();
        _whisper.Visible = _mail.Visible = Friend != 0;
        _state.Text = "";
        Ask(TicksAtFirst);
    }

    /// <param name="pause">Ticks between the answer and the next request.</param>
    private void Ask(int pause)
    {
        _isAsking = true;
        int turn = _turn;
        WebApi.Ask(this, "archiveGlobalPoll", [.. Known, new("friend", Text(Friend))], reply =>
        {
            if (turn != _turn)
            {
                return;
            }

            (_isAsking, _left) = (false, pause * Tick);
            var page = Records.TryFromJson<ChatPage>(reply.Text);
            _state.Text = page is null ? "The server can't be reached. It is tried again." : _hasNews ? Below : "";
            if (page is not null)
            {
                Take(page.Rows);
                _state.Text = _state.Text.Length == 0 && IsAlone ? RoomsMenu.AloneHere : _state.Text;
            }
        });
    }

    private bool IsAlone => GameState.IsServerHere && _rows.Exists(static r => r.From is not null)
        && _rows.TrueForAll(static r => r.From is null || r.From.Name == AllStaticMemberVariable.MP_PLAYERS_USER_NAME);

    private ExtraParam[] Known => [new("last", Text(_rows.Count == 0 ? 0 : _rows[^1].Id)), new("amount", Text(Amount))];

    private void Take(List<ChatRow> rows)
    {
        bool isFirst = _rows.Count == 0;
        var fresh = rows.Where(r => isFirst || r.Id > _rows[^1].Id).ToList();
        if (fresh.Count == 0)
        {
            return;
        }

        bool wasAtEnd = isFirst || _view.IsAtEnd;
        _rows.AddRange(fresh);
        _list.Children.Add(fresh.Select(Entry));
        for (; _rows.Count > Amount; _rows.RemoveAt(0))
        {
            _view.TakeOut(_list.Children[0]);
        }

        if (!isFirst && fresh.Any(static r => r.From?.Name != AllStaticMemberVariable.MP_PLAYERS_USER_NAME))
        {
            AudioManagerArchive.Instance.playPlayerHasChatted();
        }

        ShowWriters();

        // Older messages stay in place while they are read.
        if (wasAtEnd)
        {
            _view.ScrollToEnd();
        }
        else
        {
            (_hasNews, _state.Text) = (true, Below);
        }
    }

    private void OpenOnly(Widget one)
    {
        bool wasAtEnd = _view.IsAtEnd;
        foreach (var each in (Widget[])[_writers, _looks, _stickers])
        {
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
            _writers.Children.Set(_rows.Select(static r => r.From).OfType<ListedPlayer>()
                .DistinctBy(static p => p.Id).OrderBy(static p => p.Name, StringComparer.CurrentCultureIgnoreCase)
                .Select(p => new Button(p.Name, () => PlayerDoor.Open(World, p, this), Roles.Button) { Name = "wrote " + p.Name, Padding = new Edges(10f, 5f) }));
        }
    }

    private void LookAgain()
    {
        if (!_isAsking)
        {
            Ask(TicksLater);
        }
    }

    private void SaveLook()
    {
        SaveGame.Instance.autoSaveReturn();
        _list.Children.Set(_rows.Select(Entry));
    }

    private void Say()
    {
        string text = _text.Text.Trim();
        if (text.Length > 0 && _soon.Count == MostSoon)
        {
            Interface.Notice("You write very fast. Wait a moment", Roles.Failure);
        }
        else if (text.Length > 0)
        {
            _soon.Enqueue(text);
            _text.Text = "";
            _text.Focus();
            _stickers.Visible = false;
        }
    }

    private void Send(string typed)
    {
        _sent = Cooldown;
        int turn = _turn;
        long photo = typed.Contains(StickerSigns.Photo, StringComparison.Ordinal) ? Acquaintances.Instance.UnsentPhoto : 0;
        string text = StickerSigns.ToTags(StickerSigns.NameFirst(typed)).Trim();
        string prefix = text is "" or ['@' or '＠', ..] ? "" : string.Concat(Prefixes.Where(static p => HasPrefix(p.Tag)).Select(static p => p.Tag));
        string background = _background.Index == 0 ? "" : ChatStyles.Backgrounds[_background.Index - 1];

        // Send the friend's number too, since another player can take over the name.
        long friend = _friends.Find(f => text.Replace('＠', '@').Replace('：', ':').StartsWith($"@{f.Name}:", StringComparison.OrdinalIgnoreCase))?.Id ?? 0;

        // "Acquaintances" sends it, so that a refused text comes back even if the chat was closed.
        WebApi.Ask(Acquaintances.Instance, "archiveChatMessageGlobal",
        [
            .. Known, new("user_message", prefix + text), new("bg_highlight", background), new("photo", photo == 0 ? "" : Text(photo)),
            new("friend", friend == 0 ? "" : Text(friend)),
        ], reply =>
        {
            var page = Records.TryFromJson<ChatPage>(reply.Text);
            string? trouble = page?.Status switch
            {
                "OK" => null,
                "BAD_WORD" => $"Watch your language or you will get banned from FREE CHAT! {page.Message}",
                "BANNED_SHORT" => "You have been banned from CHAT for 2 days",
                "BANNED_LONG" => "You have been banned from CHAT for 7 days",
                "BANNED" => "You have been banned from Free Chat",
                "WAIT" => "You write very fast. Wait a moment",
                null => reply is { Status: "FAIL", Message: { Length: > 0 } refusal } ? refusal : "The server can't be reached. Your text waits here.",
                _ => page.Message,
            };
            if (trouble is not null)
            {
                GiveBack(typed);
                Acquaintances.Instance.World.Interface.Notice(trouble, Roles.Failure);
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

            if (turn == _turn)
            {
                // With a friend chosen, the list has only the friend's messages and the player's own.
                Take(Friend == 0 ? page.Rows : [.. page.Rows.Where(r => r.From?.Id == Friend || r.From?.Name == AllStaticMemberVariable.MP_PLAYERS_USER_NAME)]);
            }
        });
    }

    private void GiveBack(string text)
    {
        if (Acquaintances.Instance.Unsent.Length == 0)
        {
            Acquaintances.Instance.Refused = text;
            ShowUnsent();
        }
    }

    private void ShowUnsent()
    {
        var known = Acquaintances.Instance;
        bool isRefused = known.Unsent.Length == 0;
        _text.SetSilently(isRefused ? known.Refused : known.Unsent);
        // Typing replaces a refused message.
        _text.Select(isRefused ? 0 : _text.Text.Length, _text.Text.Length);
    }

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

    private static bool HasPrefix(string tag) => AllStaticMemberVariable.Base64Decode(Config.prefixGLobalbase64).Contains(tag, StringComparison.Ordinal);

    /// <summary>Styles can be combined, but not two colours. The plain style has no tag and removes all others.</summary>
    private void TogglePrefix(string tag)
    {
        string kind = tag.Split('=')[0];
        string[] kept = [.. Prefixes.Select(static p => p.Tag).Where(t => tag.Length > 0 && t.Length > 0 && HasPrefix(t) && t.Split('=')[0] != kind)];
        Config.prefixGLobalbase64 = Convert.ToBase64String(Encoding.UTF8.GetBytes(string.Concat(kept) + (HasPrefix(tag) ? "" : tag)));
        SaveGame.Instance.autoSaveReturn();
        ShowPrefixes();
    }

    private static string Text(long number) => number.ToString(CultureInfo.InvariantCulture);
}

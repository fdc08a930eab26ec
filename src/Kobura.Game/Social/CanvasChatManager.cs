/*
 * Runs the chat of a room on top of the map, as an open panel or as floating lines that fade. Hear
 * takes in each line, keeps it in _lines and shows it. Send hands a typed line to the world, or
 * queues it in _waitingLines, which OnFrame empties as the world accepts lines. Open switches
 * between panel and floating lines and moves the focus, and KeepFocus closes the panel when the
 * focus goes elsewhere. Outside a room, the chat button and key lead to the school chat instead.
 */
using Kobura.Engine;
using Kobura.Game.Builder;
using Kobura.Game.Economy;
using Kobura.Game.Interactions;
using Kobura.Game.Multiplayer;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Npc;
using Kobura.Game.Player;
using Kobura.Protocol.Social;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;
using Kobura.Stage.Saves;

namespace Kobura.Game.Social;

[PartOf(Home.Map)]
[Screen("room-chat")]
public sealed partial class CanvasChatManager : Screen
{
    private const int MostLines = 60;

    private const int MostFloatingLines = 5;

    private const int MostWaitingLines = 3;

    private const float FloatSeconds = 12f;

    private const float FadeSeconds = 1f;

    // The chat key does nothing for this time after a screen has closed. The player may have pressed it for that screen.
    private const double KeyPauseSeconds = 0.7;

    private static readonly MenuDoor Players = new("players", "Players", "people"), Photos = new("photos", "Photos", "camera");
    private readonly List<RoomLineShown> _lines = [];

    // Lines that the room's rate limit still holds back.
    private readonly Queue<Speak> _waitingLines = [];
    /// <summary>
    /// The last text that was put back after a refusal. Open compares the text field with it to
    /// decide what to select.
    /// </summary>
    private string _refusedText = "";
    /// <summary>
    /// Whether the panel was held when KeepFocus last ran, which shows it the moment of release.
    /// </summary>
    private bool _isClicked;
    /// <summary>
    /// Starts at minus infinity, so that the chat key works before any screen has been open.
    /// </summary>
    private double _lastCoveredTime = double.NegativeInfinity;

    public override ScreenKind Kind => ScreenKind.Hud;

    public override int Order => 10;

    private static JSONConfig Config => SaveGame.Instance.newJSON.jsonConfig;

    private static bool IsInRoom => GameState.World.Room is not null;

    internal void Hear(Doer by, string text, string color)
    {
        // If the doer has no player, the line gets account 0 and the name of this game's own
        // player.
        var (account, name) = by.Player is { } player ? (player.Account, player.Name) : (0L, AllStaticMemberVariable.MP_PLAYERS_USER_NAME);
        if (!by.IsMe && !AllStaticMemberVariable.SILENT_MODE)
        {
            AudioManagerArchive.Instance.playPlayerHasChatted();
        }

        if (by.Avatar is { } avatar)
        {
            SpeechBubbles.SayRich(avatar.Object, text);
        }

        // Has to be read before the line is added, because the new line moves the end. Someone who
        // has scrolled up to read isn't pulled down.
        bool wasAtEnd = _past.IsAtEnd;
        _lines.Add(new RoomLineShown(account, name, by.Avatar?.Object.Get<Presence>()?.Tag, text, MotionTextManager.getMotionTextColor(color), World.Time.RealNow));
        _heard.Children.Add(LineOf(_lines[^1]));
        // The oldest line leaves the list and the widgets together, so that both keep the same
        // order and length.
        if (_lines.Count > MostLines)
        {
            _lines.RemoveAt(0);
            _past.TakeOut(_heard.Children[0]);
        }

        CanvasLoggerManager.Instance.AddLine(RichText.Plain(text), name);
        ShowFloating();

        if (wasAtEnd)
        {
            _past.ScrollToEnd();
        }
    }

    private void ForgetHidden(RoomPlayer player)
    {
        if (player.IsHidden)
        {
            // Also removes lines that were heard before the player was hidden. Lines are matched
            // by account, since names can change.
            _lines.RemoveAll(l => l.Account == player.Account);
            ShowLines();
        }
    }

    internal void RestoreRefused(string text)
    {
        // Text that the player has begun to type since then is worth more than the refused line
        // and isn't overwritten.
        if (_text.Text.Length == 0)
        {
            _refusedText = StickerSigns.FromTags(text);
            _text.SetSilently(_refusedText);
            _text.Select(0, _refusedText.Length);
        }
    }

    protected override void OnBuilt()
    {
        _text.Entered = _ => Send();
        _send.Clicked = Send;
        _color.Clicked = NextColor;
        _school.Clicked = () =>
        {
            Open(false);
            GlobalChatManager.Open(World);
        };
        _people.Clicked = () => Leave(Players);
        _photos.Clicked = () => Leave(Photos);
        _lineChoice.Clicked = () => _quickLines.Visible = !_quickLines.Visible;
        World.Room?.PlayerHiddenOrShown += ForgetHidden;
        ShowColor();
        Open(false);
    }

    [Listed(Order = 20)]
    private static readonly ClockButton Button = new("chat",
        static world => world.Interface.Screen<CanvasChatManager>() is null ? null : new("chat", world.Room is null ? "School chat" : "Chat"),
        static world => world.Interface.Screen<CanvasChatManager>()?.Toggle());

    protected override void OnFrame(float seconds)
    {
        // Lines still waiting when the player leaves are dropped, so they don't turn up in the
        // next room.
        if (!IsInRoom)
        {
            _waitingLines.Clear();
        }
        else if (_waitingLines.TryPeek(out var next) && World.Do(next))
        {
            // A line leaves the queue only once the world has accepted it. At most one goes out
            // per frame, in the order of typing.
            _waitingLines.Dequeue();
        }

        var hud = Interface.Screen<MapHud>();

        bool isBuilding = IsInRoom && Interface.Screen<BuildScreen>() is not null;
        // While building, the chat stays visible without the whole HUD, and its floating lines
        // move to the top right, below the notices.
        Root.Visible = hud?.IsWhole == true || isBuilding;
        (_floating.Anchor, _floating.Margin) = isBuilding ? (Anchor.TopRight, new Edges(0f, MathF.Max(EdgeMargin, Interface.NoticesBottom + 6f), EdgeMargin, 0f))
            : (Anchor.BottomLeft, new Edges(28f, 0f, 0f, MathF.Max(LeastBottomMargin, (hud?.HintsHeight ?? 0f) + 6f)));
        // Renewed in each frame in which a screen is on top, so the pause counts from its closing.
        // If it closes at 10.0 s, the key is ignored at 10.5 s and works at 10.8 s.
        _lastCoveredTime = Interface.Top is null ? _lastCoveredTime : World.Time.RealNow;
        if (World.Input.WasPressed("Chat") && World.Time.RealNow - _lastCoveredTime > KeyPauseSeconds && !Interface.HasKeyboard && Interface.Screen<BuildScreen>() is null)
        {
            AudioManagerArchive.Instance.playAudioClick();
            Toggle();
        }

        KeepFocus();

        // Everybody in the room reads a line that begins with "@". In the school chat, only the player whose name follows would read it.
        _forAll.Visible = _text.Text is ['@' or '＠', ..];
        bool wasHidden = !_past.Visible;
        _past.Visible = _lines.Count > 0 && !_quickLines.Visible && !_stickers.Visible;
        // Scrolls only when the past lines come back into view, so that it doesn't disturb
        // scrolling in later frames.
        if (wasHidden && _past.Visible)
        {
            _past.ScrollToEnd();
        }

        foreach (var line in _floating.Children)
        {
            // A line that arrived at 100 s is opaque until 111 s, half faded at 111.5 s and gone
            // at 112 s.
            line.Opacity = Math.Clamp((float)(((RoomLineShown)line.Data!).ArrivalTime + FloatSeconds - World.Time.RealNow) / FadeSeconds, 0f, 1f);
        }
    }

    /// <summary>Escape and a click into the map take the focus away, which closes the chat.</summary>
    private void KeepFocus()
    {
        bool wasClicked = _isClicked;
        _isClicked = Interface.IsHeld(_panel);
        if (!_panel.Visible || _isClicked)
        {
            return;
        }

        // After a click into the panel, or when another of its widgets got the focus without the
        // focus being shown, typing goes on in the text field. With the focus shown, as when
        // moving through the buttons, it stays where it is.
        if (wasClicked || (Interface.Focused is { } other && other != _text && other.Screen == this && !Interface.ShowsFocus))
        {
            _text.Focus();
        }
        else if (Interface.Focused?.Screen != this)
        {
            Open(false);
        }
    }

    private void Toggle()
    {
        if (!IsInRoom)
        {
            GlobalChatManager.Open(World);
            return;
        }

        Open(!_panel.Visible);
    }

    private void Open(bool on)
    {
        (_panel.Visible, _floating.Visible) = (on, !on);
        Interface.Screen<MapHud>()?.LowerLeftWidth = on ? Width + EdgeMargin : 0f;
        _quickLines.Visible = _stickers.Visible = false;
        _letters.Visible = Config.chat.showsLetters;
        ShowLines();
        if (on)
        {
            _text.Focus();
            // A refused text is selected whole, so that typing replaces it. For any other text the
            // cursor goes to the end.
            _text.Select(_text.Text == _refusedText ? 0 : _text.Text.Length, _text.Text.Length);
        }
        else if (Interface.Focused?.Screen == this)
        {
            Interface.Focus(null);
        }
    }

    private void Leave(MenuDoor door)
    {
        Open(false);
        SideMenu.Open(World, door);
    }

    private void Send()
    {
        string text = _text.Text.Trim();
        var line = new Speak(StickerSigns.ToTags(text), Config.COLOR_FOR_CHAT);
        // While lines are waiting, a new one must queue behind them, or it would overtake them. An
        // empty text skips this block and just closes the chat.
        if (text.Length > 0 && (_waitingLines.Count > 0 || !World.Do(line)))
        {
            // With three lines waiting, the fourth is turned down, and its text stays in the field
            // for another try.
            if (!IsInRoom || _waitingLines.Count == MostWaitingLines)
            {
                Interface.Notice("Wait a moment, then try it again", Roles.Failure);
                return;
            }

            _waitingLines.Enqueue(line);
        }

        _text.SetSilently("");
        Open(false);
    }

    private void SayQuickly(int line)
    {
        // Quick lines are never queued: if the world refuses one, the chat stays open and the
        // player has to choose again.
        if (World.Do(new SpeakQuickly(line, Config.COLOR_FOR_CHAT)))
        {
            Open(false);
        }
        else
        {
            Interface.Notice("Wait a moment, then try it again", Roles.Failure);
        }
    }

    private void NextColor()
    {
        // A colour that isn't in Colors gives -1, so the next one is the first. After the last
        // colour, the remainder leads back to the first too.
        int now = Array.IndexOf(Colors, MotionTextManager.getMotionTextColor(Config.COLOR_FOR_CHAT));
        Config.COLOR_FOR_CHAT = Colors[(now + 1) % Colors.Length].ToString();
        SaveGame.Instance.autoSaveReturn();
        ShowColor();
        _text.Focus();
    }

    private void Look(RoomLineShown line)
    {
        Open(false);
        PlayerDoor.Open(World, new ListedPlayer { Id = line.Account, Name = line.Name });
    }
}

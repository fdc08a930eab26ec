/*
 * Lays out and draws the board of a running battle: both hands, the slots, the points, the turn
 * and the chat. The constructor creates the widgets and records a place for each in fixed layout
 * units; ArrangeContent scales these to the space at hand. Cards are kept apart in _cards, because
 * their place depends on whether _drawnSlots already has them on the board. Clicks and drops go to
 * _battle, and Describe copies its state back into the widgets. Clashes are painted on top of all
 * children.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Customization.Dressing;
using Kobura.Game.Npc;
using Kobura.Game.Social;
using Kobura.Protocol.Cards;
using Kobura.Stage;
using Kobura.Stage.Interface;
using static Kobura.Game.Cards.TCG_ManagerBattle;

namespace Kobura.Game.Cards;

internal sealed partial class BoardPage
{
    /// <summary>
    /// All places are given in these units, not in pixels of the screen.
    /// </summary>
    private const float LayoutWidth = 1248f, LayoutHeight = 688f;
    private const float SlotWidth = 150f, SlotHeight = 188f, HandWidth = 124f, HandHeight = 155f, Gap = 8f, Top = 100f;
    /// <summary>
    /// From left to right: their hand 0 to 256, the board 276 to 742, my hand 762 to 1018, and the
    /// chat from 1036 to the full width of 1248.
    /// </summary>
    private const float HandsWidth = (2f * HandWidth) + Gap, BoardLeft = HandsWidth + 20f,
        BoardWidth = (3f * SlotWidth) + (2f * Gap), MyLeft = BoardLeft + BoardWidth + 20f, ChatLeft = MyLeft + HandsWidth + 18f;

    private readonly Label _myPoints = Points("my-points", CardPaint.Mine), _theirPoints = Points("their-points", CardPaint.Theirs);
    private readonly Label _turn = new("", Roles.Heading) { Name = "turn", TextAlign = Align.Center, Color = Color.White };
    private readonly Label _time = new("", Roles.Caption) { Name = "time-left", TextAlign = Align.Center, Color = Color.White, TextSize = 15f };
    private readonly Label _words = new("") { Name = "their-words", Rich = true, Bold = true, TextSize = 15f, MostLines = 2, LeastTextScale = 0.7f };
    private readonly Panel _bubble = new() { Anchor = Engine.Anchor.Left, Padding = new Edges(14f, 8f), Visible = false };
    private readonly Column _chat = new() { Gap = 8f };
    /// <summary>
    /// Everything with a fixed place. It stays empty while there is no board, which ArrangeContent
    /// uses as a sign.
    /// </summary>
    private readonly List<(Widget Widget, Rect Place)> _places = [];

    public BoardPage(TCG_Canvas canvas)
        : base(canvas)
    {
        // Without a board there is nothing to place yet, so only a spinner is added and both
        // _places and _cards stay empty.
        if (_battle.Board is not { } board)
        {
            Children.Add(new Column
            {
                Anchor = Engine.Anchor.Center, Gap = 14f, Across = Align.Center,
                Children = { new Spinner(), new Label("The cards are dealt…") { Color = Color.White } },
            });
            return;
        }

        Place(Side(_battle.TheirName, TheirPicture(), _theirPoints), new Rect(0f, 0f, HandsWidth, 84f));
        Place(
            Side(_battle.MyName, TCG_Manager.Instance.Account?.player is { } me ? PlayerPictures.PictureOf(me, 60f) : new Icon("person", 40f), _myPoints),
            new Rect(MyLeft, 0f, HandsWidth, 84f));
        Place(new Column { Gap = 0f, Anchor = Engine.Anchor.Center, Children = { _turn, _time } }, new Rect(BoardLeft, 8f, BoardWidth, 76f));
        _bubble.Children.Add(_words);
        // ArrangeContent stretches each placed widget over its whole rectangle. The plain widget
        // takes that stretch, so the bubble inside can keep its own size and left anchor.
        Place(new Widget { Children = { _bubble } }, new Rect(HandsWidth + 8f, 8f, 180f, 68f));
        for (int slot = 1; slot <= CardBoard.Slots; slot++)
        {
            // A for loop shares one variable among its closures. Without this copy every slot
            // would report the number that the loop ended with.
            int number = slot;
            Place(new SlotField(board.Surprises[slot - 1]) { Name = "slot-" + slot, Clicked = () => _battle.OnClick_SelectBattleField(number) }, PlaceOf(slot));
        }

        foreach (var card in board.Theirs.Concat(board.Mine))
        {
            Add(card);
        }

        Place(ChatPanel(), new Rect(ChatLeft, 0f, LayoutWidth - ChatLeft, LayoutHeight));
    }

    protected override void ArrangeContent(Rect inner)
    {
        // The smaller ratio keeps the proportions and fits both ways. In 2496 by 1500 the scale is
        // 2, not 2.18, and the 124 units left in height are split into 62 above and 62 below.
        float scale = MathF.Min(inner.Width / LayoutWidth, inner.Height / LayoutHeight);
        var start = new Vector2(inner.X + ((inner.Width - (LayoutWidth * scale)) / 2f), inner.Y + ((inner.Height - (LayoutHeight * scale)) / 2f));
        foreach (var (widget, place) in _places)
        {
            widget.Arrange(In(place), Engine.Anchor.Fill);
        }

        // Places are worked out anew on each pass, so a card moves to its slot once _drawnSlots
        // has it.
        foreach (var (card, shown) in _cards)
        {
            shown.Arrange(In(PlaceOf(card)), Engine.Anchor.Fill);
        }

        // Only the waiting spinner is there, and it has no recorded place, so the usual layout by
        // anchor applies.
        if (_places.Count == 0)
        {
            base.ArrangeContent(inner);
        }

        Rect In(Rect r) => new(start.X + (r.X * scale), start.Y + (r.Y * scale), r.Width * scale, r.Height * scale);
    }

    protected override void PaintChildren(Painter painter)
    {
        base.PaintChildren(painter);
        foreach (var clash in _clashes)
        {
            float age = (float)(painter.Now - clash.Since);
            // Asked for before the age is checked, so that a clash whose start still lies ahead
            // gets drawn when its time comes.
            painter.KeepMoving();
            if (age is < 0f or > 1.1f)
            {
                continue;
            }

            var (a, b) = (AreaOf(clash.From), AreaOf(clash.To));
            var middle = (a.Center + b.Center) / 2f;
            // The badge grows from half to full size in 0.15 seconds. It stays opaque until 0.85
            // seconds, where 0.25 times 4 is still 1, and then fades out by 1.1.
            float grown = age < 0.15f ? 0.5f + (age / 0.3f) : 1f, faint = Math.Clamp((1.1f - age) * 4f, 0f, 1f);
            var place = new Rect(middle.X - (44f * grown), middle.Y - (19f * grown), 88f * grown, 38f * grown);
            painter.Fill(place.Grown(3f), Color.White.WithAlpha(faint), 22f);
            painter.Fill(place, (clash.IsMine ? CardPaint.Mine : CardPaint.Theirs).WithAlpha(faint), 19f);
            painter.Text(clash.Text, place, new Style { TextSize = 20f * grown, Bold = true }, Color.White.WithAlpha(faint), Align.Center);
        }
    }

    /// <summary>
    /// Slots count from 1, row by row, three to a row. Slot 5 is in the second column and second
    /// row, at 434, 296.
    /// </summary>
    private static Rect PlaceOf(int slot) => new(BoardLeft + ((slot - 1) % 3 * (SlotWidth + Gap)), Top + ((slot - 1) / 3 * (SlotHeight + Gap)), SlotWidth, SlotHeight);

    private Rect PlaceOf(BoardCard card)
    {
        // The drawn slot decides, not card.Slot, so a card can have its slot already and still be
        // shown in the hand.
        if (_drawnSlots.TryGetValue(card, out int slot))
        {
            return PlaceOf(slot);
        }

        // A hand has two columns, and the fifth card, index 4, is centred below them. Index 3
        // gives column 1 and row 1; index 4 gives column 0.5 and row 2. CameFromMine picks the
        // side, so a card that changes its owner doesn't change hands.
        float left = card.CameFromMine ? MyLeft : 0f, column = card.Index == 4 ? 0.5f : card.Index % 2;
        return new Rect(left + (column * (HandWidth + Gap)), Top + 6f + (card.Index / 2 * (HandHeight + 14f)), HandWidth, HandHeight);
    }

    private static Label Points(string name, Color color) =>
        new("5", Roles.Display) { Name = name, Verbatim = true, Color = color, TextSize = 42f, Bold = true, TextAlign = Align.Center, Width = 52f };

    private static Panel Side(string name, Widget picture, Label points) => new()
    {
        Padding = new Edges(10f, 8f),
        Children =
        {
            new Row
            {
                Gap = 10f,
                Children =
                {
                    picture,
                    new Label(BreakLongName(TranslationManager.SignText(name)))
                    {
                        Verbatim = true, Bold = true, Grow = 1f, MostLines = 2, TextSize = 15f, Name = "name-of-" + points.Name,
                    },
                    points,
                },
            },
        },
    };

    /// <summary>
    /// Splits a long name without spaces where a small letter is followed by something else,
    /// choosing the spot nearest the middle. SwiftOtterFan could break at 5 or 10; its middle is 6,
    /// so it becomes Swift and OtterFan. With no such spot the result is 0 and the name stays
    /// whole.
    /// </summary>
    private static string BreakLongName(string name)
    {
        // Letters that fit in one line.
        const int Fits = 11;
        int middle = name.Length / 2;
        int at = name.Length <= Fits || name.Contains(' ') ? 0
            : Enumerable.Range(1, name.Length - 1).Where(i => char.IsLower(name[i - 1]) && !char.IsLower(name[i])).OrderBy(i => Math.Abs(i - middle)).FirstOrDefault();
        return at == 0 ? name : name.Insert(at, "\n");
    }

    /// <summary>
    /// Finds the slot by the name that the constructor gave it, so both must use the same pattern.
    /// It throws if the board hasn't been built.
    /// </summary>
    private Rect AreaOf(int slot) => Children.OfType<SlotField>().First(s => s.Name == "slot-" + slot).Area;

    private Widget TheirPicture() => _battle.TheirPlayer is { } player ? PlayerPictures.PictureOf(player, 60f)
        : new FetchedPicture(SchoolPeople.Find(_battle.TheirName) is { } person ? World.Get<WardrobePictures>().Of(person) : null, "person")
        {
            Width = 60f, Height = 60f, Fit = Fit.Cover, Radius = 30f,
        };

    private void Place(Widget widget, Rect place)
    {
        _places.Add((widget, place));
        Children.Add(widget);
    }

    private void Add(BoardCard card)
    {
        // The computer's card may have a slot already, but it counts as part of the hand until it
        // is no longer ComputersCard.
        bool isLying = card.Slot > 0 && card != _battle.ComputersCard;
        if (isLying)
        {
            _drawnSlots[card] = card.Slot;
        }

        // Colour follows the present owner, while name and click follow the hand that the card
        // came from. Their cards are hidden only while in the hand, and a bonus shows only on the
        // board.
        var shown = new TCG_CardListing(card.Card, World.Get<CardPictures>(), card.IsMine ? CardPaint.Mine : CardPaint.Theirs)
        {
            IsFaceDown = !card.CameFromMine && !isLying && _battle.IsTheirHandFaceDown,
            Bonus = isLying ? card.Bonus : 0,
            Name = (card.CameFromMine ? "mine-" : "theirs-") + (card.Index + 1),
            Clicked = card.Slot > 0 ? null : card.CameFromMine ? () => _battle.Select(card.Index) : () => World.Interface.Notice("Your cards are on the right", Roles.Notice),
        };
        if (card is { Slot: 0, CameFromMine: true })
        {
            // The slot is checked again here and on dropping, because these handlers outlive the
            // moment when the card was still in the hand.
            shown.Dragged = by => shown.Shift += card.Slot == 0 ? by : Vector2.Zero;
            shown.Dropped = on =>
            {
                shown.Shift = Vector2.Zero;
                // A drop does the same as two clicks. The card has to be selected first, since the
                // slot's handler passes on only the number of the slot. A drop anywhere else just
                // puts the card back.
                if (on is SlotField { Clicked: { } lay } && card.Slot == 0)
                {
                    _battle.Select(card.Index);
                    lay();
                }
            };
        }

        _cards[card] = shown;
        Children.Add(shown);
    }

    /// <summary>
    /// Only a battle against the school can be given up here; against a player the button is left
    /// out. Closing hides the canvas and doesn't end the battle.
    /// </summary>
    private Panel ChatPanel()
    {
        var view = new ScrollView { Grow = 1f, Name = "battle-chat" };
        view.Children.Add(_chat);
        return new Panel
        {
            Padding = 12f,
            Children =
            {
                new Column
                {
                    Gap = 10f,
                    Children =
                    {
                        new Button("Close", TCG_Manager.Instance.OnClick_HideCanvas, Roles.Button, "close")
                        {
                            Name = "close-board", Tip = "The battle waits for you", IsSecondary = true,
                        },
                        view,
                        _battle.TheirPlayer is null ? new Button("Give up", GiveUp, Roles.Quiet, "flag") { Name = "give-up" } : null,
                    },
                },
            },
        };
    }

    private void GiveUp() => Canvas.Interface.Ask("Give up this battle?", "You keep all your cards.", "Give up", () =>
    {
        // Runs only after the player agrees. The battle and its reward are cleared before the menu
        // opens, so that the menu doesn't start from the old ones.
        _battle.destroyBattleAll();
        TCG_ManagerBattleReward.Instance.Clear();
        TCG_Manager.Instance.OnClick_MenuBattle();
    }, "Play on");

    private void Describe()
    {
        // Despite its name, CanIPlayACard holds whose turn it is.
        _turn.Text = _battle.CanIPlayACard switch
        {
            WhoseTurn.MINE or WhoseTurn.MINE_PVP => "Your turn",
            WhoseTurn.AI or WhoseTurn.THEIR_PVP => "Their turn",
            _ => "",
        };
        foreach (var (card, shown) in _cards)
        {
            // Marks my selected card while it is in the hand, and also the card that the computer
            // is about to lay.
            shown.IsPicked = card.Slot == 0 && (card.CameFromMine ? card.Index == _battle.SelectedIndex : false) || card == _battle.ComputersCard;
        }

        Repaint();

        // The chat has its newest line first. The bubble shows that line only if the opponent
        // wrote it, so an answer of mine hides it. An empty chat doesn't match the pattern and
        // hides it too.
        _bubble.Visible = _battle.Chat is [var last, ..] && last.Sender == _battle.TheirName;
        _words.Text = _bubble.Visible ? _battle.Chat[0].Text : "";
        // Rebuilt from the newest 40 lines each time.
        _chat.Children.Set(_battle.Chat.Take(40).Select(static line => new Column
        {
            Gap = 0f, Children = { new Label(line.Sender) { Bold = true, TextSize = 13f }, new Label(line.Text) { Rich = true, TextSize = 14f } },
        }));
    }

    private sealed class SlotField(SurpriseType surprise) : Widget
    {
        protected override void Paint(Painter painter, Style style)
        {
            // Keyboard focus looks the same as hovering.
            bool isChosen = IsHovered || IsFocused;
            painter.Fill(Area, Color.Black.WithAlpha(isChosen ? 0.12f : 0.26f), 14f);
            painter.Border(Area, Color.White.WithAlpha(isChosen ? 0.9f : 0.25f), 14f, isChosen ? 3f : 1.5f);
            // A surprise without an icon leaves the slot plain.
            if (CardPaint.IconOf(surprise) is { Length: > 0 } icon)
            {
                // This is the radius of the disc, so the disc spans 0.6 of the slot's height.
                float size = Area.Height * 0.3f;
                painter.Fill(new Rect(Area.Center.X - size, Area.Center.Y - size, size * 2f, size * 2f), Color.White.WithAlpha(0.9f), size);
                painter.Icon(icon, Area.Center, size * 1.25f, CardPaint.ColorOf(surprise));
            }
        }
    }
}

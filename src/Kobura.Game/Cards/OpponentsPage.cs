/*
 * Lists the school's opponents page by page and starts a battle or asks for a new challenge. Begin
 * restarts the paged list, which gets its data through Ask and turns each opponent into a panel
 * through Row. A row ends in a play button, a required level or a request button, depending on the
 * readiness that the server reports. A successful request changes the widgets of its own row and
 * doesn't load the list again.
 */
using System.Globalization;
using Kobura.Engine;
using Kobura.Game.Customization.Dressing;
using Kobura.Game.Npc;
using Kobura.Protocol.Cards;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Cards;

internal sealed class OpponentsPage : CardPage
{
    /// <summary>
    /// Goes both to the list and to the server as the limit, so the two agree on where a page ends.
    /// </summary>
    private const int PageSize = 12;

    private readonly PagedList<TCG_JSONOpponent> _list;

    public OpponentsPage(TCG_Canvas canvas)
        : base(canvas)
    {
        static BlankState Nothing() => new("people", "Nobody is here", "Come back later.");
        _list = new(canvas, PageSize, Ask, Row, Nothing, "The opponents can't be reached now.") { Grow = 1f };
        (_list.List.RowHeight, _list.List.Gap, _list.List.Name) = (92f, 8f, "opponents");
        // The back button goes into the first row inside the sheet's first child. The cast ties
        // this page to the way Sheet nests its widgets: another nesting there would make it throw.
        var sheet = Sheet("Who will you play?", "people", _list);
        ((Row)sheet.Children[0].Children[0]).Children
            .Add(new Button("Back", () => TCG_ManagerBattlePvEorPvP.Instance.Show(TCG_ManagerBattlePvEorPvP.Step.Choice), Roles.Quiet, "back")
            {
                Name = "back-to-modes",
            });
        Children.Add(sheet);
    }

    /// <summary>
    /// The constructor only sets the list up; the restart happens here.
    /// </summary>
    public override void Begin() => _list.Restart();

    private static async Task<Page<TCG_JSONOpponent>?> Ask(int page)
    {
        // The list counts pages from 0 and the server from 1, so page 0 is sent as 1. The
        // invariant culture keeps the digits independent of the player's language. After
        // ConfigureAwait(false) the rest may run on another thread, so it only builds data and
        // touches no widget.
        var got = await TCG_Service.Load<TCG_JSONOpponents>(
            "loadAllOpponents", new("page", (page + 1).ToString(CultureInfo.InvariantCulture)), new("filterValue", ""),
            new("limit", PageSize.ToString(CultureInfo.InvariantCulture))).ConfigureAwait(false);
        return got is null || got.totalElements == 0 ? null : new(got.jsonTCGOpponents, got.totalElements);
    }

    private Panel Row(TCG_JSONOpponent opponent)
    {
        // Readiness arrives as text and is compared with the names of the enum members, so
        // renaming a member would break the match. A value that is neither of these two falls
        // through to the request button.
        bool isOpen = opponent.isReadyForFight == nameof(OPPONENT_READINESS.FIGHT), isLow = opponent.isReadyForFight == nameof(OPPONENT_READINESS.LEVEL_NOT_HIGH_ENOUGH);
        var person = SchoolPeople.Find(opponent.opponent_name);
        // An empty timeLeft means that a challenge can be requested now. Otherwise the label shows
        // the wait and the button below it is disabled.
        var ready = new Label(opponent.timeLeft.Length > 0 ? $"Ready in {opponent.timeLeft}" : "Ask for a new challenge", Roles.Caption) { TextAlign = Align.Center };
        var ask = new Button("Ask", null, Roles.Button, "clock") { Name = "challenge " + opponent.opponent_key, Enabled = opponent.timeLeft.Length == 0 };
        // Set after construction, because the handler needs the button itself and the label.
        ask.Clicked = () => AskForChallenge(opponent, ask, ready);
        return new Panel
        {
            Role = Roles.Card,
            Padding = new Edges(10f, 8f, 16f, 8f),
            Opacity = isLow ? 0.65f : 1f,
            Children =
            {
                new Row
                {
                    // Terms that don't apply are null entries among the children. The person may
                    // be null too when SchoolPeople doesn't know the name; the picture then gets
                    // no source, only the name of the person icon.
                    Gap = 14f,
                    Children =
                    {
                        new FetchedPicture(person is null ? null : World.Get<WardrobePictures>().Of(person), "person") { Width = 74f, Height = 74f, Fit = Fit.Cover, Radius = 14f },
                        new Column
                        {
                            Gap = 2f,
                            Width = 190f,
                            Children =
                            {
                                new Label(opponent.opponent_name) { Bold = true, Wrap = false, TextSize = 18f },
                                new Label(opponent.difficulty, Roles.Caption),
                                new Label($"{TranslationOf(opponent.g_text)} {opponent.g_wins}/{opponent.g_draws}/{opponent.g_loses}", Roles.Caption)
                                {
                                    Verbatim = true, Tip = "Won, drawn, lost",
                                },
                            },
                        },
                        new WrapRow
                        {
                            Gap = 6f,
                            Grow = 1f,
                            Children =
                            {
                                Term("star", $"{opponent.reward_exp_min}-{opponent.reward_exp_max}", "Experience for your level"),
                                Term("cards", $"{opponent.card_exp_min}-{opponent.card_exp_max}", "Experience for new cards"),
                                opponent.card_covered == 1 ? Term("eye-off", "", "The hand lies face down") : null,
                                opponent.map_surprises == SlotSurprises.Full ? Term("gift", "", "Surprises everywhere") : null,
                                opponent.time_needed ? Term("clock", $"{opponent.trys_challenges}/{opponent.trys_challenges_total}", "Battles of this challenge") : null,
                            },
                        },
                        isOpen ? new Button("Play", () => Play(opponent), Roles.Primary, "sword") { Name = "play " + opponent.opponent_key }
                            : isLow ? new Label($"Level {opponent.requires_level}", Roles.Caption) { Tip = "The card level that it takes" }
                            : new Column { Gap = 2f, Children = { ask, ready } },
                    },
                },
            },
        };
    }

    private static string TranslationOf(string text) => TranslationManager.Instance.Translate(text);

    /// <summary>
    /// An empty text leaves the icon alone, as for a hand that lies face down; the tip then carries
    /// the meaning.
    /// </summary>
    private static Row Term(string icon, string text, string tip) => new()
    {
        Gap = 5f,
        Tip = tip,
        Margin = new Edges(4f, 2f),
        Children = { new Icon(icon, 18f), text.Length > 0 ? new Label(text) { Verbatim = true, TextSize = 14f } : null },
    };

    private static void Play(TCG_JSONOpponent opponent)
    {
        // Cleared before the new battle starts, because the reward page takes its outcome and
        // reward from this shared manager.
        TCG_ManagerBattleReward.Instance.Clear();
        TCG_ManagerBattle.Instance.initGame(opponent);
    }

    private void AskForChallenge(TCG_JSONOpponent opponent, Button pressed, Label ready)
    {
        // The reply must have at least two entries, as the second one is shown as the waiting
        // time. The button is disabled only in this callback, not at the moment of the click.
        Canvas.Send("challengeForOpponent", pressed, reply =>
        {
            pressed.Enabled = false;
            ready.Text = $"Ready in {reply[1]}";
        }, [new("opponentKey", opponent.opponent_key)]);
    }
}

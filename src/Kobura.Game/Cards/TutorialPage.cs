/*
 * Explains the card game in six illustrated steps. The constructor builds the page once: Step lays
 * out number, text and pictures, and Card, Sign and ComparedFigures make the pictures from the
 * card designs and the colours in CardPaint. The button below the steps leads straight to the
 * choice of opponents.
 */
using Kobura.Engine;
using Kobura.Protocol.Cards;

namespace Kobura.Game.Cards;

internal sealed class TutorialPage : CardPage
{
    /// <summary>
    /// Used for the cards and for the empty place in the first step, so that both are equally wide.
    /// </summary>
    private const float CardWidth = 88f;

    public TutorialPage(TCG_Canvas canvas)
        : base(canvas)
    {
        var list = new Column { Gap = 14f };
        // Scores and bonuses are fixed text, not read from the rules, so a change of the rules has
        // to be repeated here. In the third step one card changes sides, which turns 5 : 5 into 6
        // : 4.
        list.Children.Add(
        [
            Step(
                "1", "Take turns", "Click a card of your hand, then a free place on the board. The keys 1 to 5 take cards, the number pad is the board.",
                Card("school-town", CardPaint.Mine), new Icon("forward", 30f), new EmptyPlace(CardWidth)),
            Step(
                "2", "Capture",
                "Compare the two figures that touch. If yours is higher, the other card turns and is yours. "
                    + "Letters are higher than 9: f is 10, e is 11, d is 12.",
                Card("goose", CardPaint.Mine), new Label(ComparedFigures("goose", "mail-box"), Roles.Title) { Verbatim = true }, Card("mail-box", CardPaint.Theirs),
                new Icon("forward", 30f), Card("mail-box", CardPaint.Mine)),
            Step(
                "3", "Points",
                "Both begin with five. A captured card brings one point and takes one from the other. "
                    + "When the board is full, the higher score wins. You never lose a card.",
                new Label("5", Roles.Display) { Verbatim = true, Color = CardPaint.Mine }, new Label(":", Roles.Display) { Verbatim = true },
                new Label("5", Roles.Display) { Verbatim = true, Color = CardPaint.Theirs }, new Icon("forward", 30f),
                new Label("6", Roles.Display) { Verbatim = true, Color = CardPaint.Mine }, new Label(":", Roles.Display) { Verbatim = true },
                new Label("4", Roles.Display) { Verbatim = true, Color = CardPaint.Theirs }),
            Step("4", "Surprises", "Some places change all four figures of the card that lands there. Luck raises them; bomb, fire and lightning lower them.",
                Sign(SurpriseType.luck, "+1"), Sign(SurpriseType.bomb, "-2"), Sign(SurpriseType.fire, "-1"), Sign(SurpriseType.lightning, "-1")),
            Step(
                "5", "Badges", "A card with the same badge likes the surprise and gets stronger. The shield keeps the bad ones off.",
                Card("drake", CardPaint.ColorOf(RarityType.SUPER_LEGENDARY)), Sign(SurpriseType.resistant, "0")),
            Step(
                "6", "New cards", "Battles fill the bars of six rarities. A full bar is a new card: put it into your deck on the page of your cards.",
                Card("Kimi_Nakano", CardPaint.ColorOf(RarityType.COMMON)), Card("fox", CardPaint.ColorOf(RarityType.RARE)),
                Card("robot", CardPaint.ColorOf(RarityType.LEGENDARY))),
        ]);
        // The button is put beside this view, not into it, so it doesn't scroll away with the
        // steps.
        var view = new ScrollView { Grow = 1f, Name = "tutorial" };
        view.Children.Add(list);
        Children.Add(Sheet(
            "Tutorial", "question", view,
            new Button("Play against the school", ShowOpponents, Roles.Primary, "sword") { Name = "to-first-battle", Anchor = Engine.Anchor.Center }));
    }

    /// <summary>
    /// Reads the two figures that touch when the cards lie side by side: the right one of the left
    /// card and the left one of the right card. They follow the designs, but the "&gt;" is fixed,
    /// so the pair must be one that the left card wins. Both keys must name a design.
    /// </summary>
    private static string ComparedFigures(string left, string right) =>
        $"{CardPaint.if10ThenA(CardDesign.Find(left)!.ToCard().value_right)} > {CardPaint.if10ThenA(CardDesign.Find(right)!.ToCard().value_left)}";

    private static Panel Step(string number, string title, string text, params IEnumerable<Widget> shown)
    {
        // The pictures get a fixed width and the text takes the rest, so the columns line up from
        // step to step. The second step needs the most: three cards of 88, an icon of 30 and four
        // gaps of 12 make 342 of the 470, which leaves 128 for the compared figures.
        var pictures = new Row { Gap = 12f, Anchor = Engine.Anchor.Center };
        pictures.Children.Add(shown);
        return new Panel
        {
            Role = Roles.Card,
            Children =
            {
                new Row
                {
                    Gap = 18f,
                    Children =
                    {
                        new Badge(number) { Verbatim = true, TextSize = 20f },
                        new Column { Gap = 4f, Grow = 1f, Children = { new Label(title, Roles.Heading), new Label(text) { TextSize = 15f } } },
                        new Widget { Width = 470f, Children = { pictures } },
                    },
                },
            },
        };
    }

    /// <summary>
    /// The bonus is shown as the caller writes it and isn't looked up from the kind.
    /// </summary>
    private static Column Sign(SurpriseType kind, string bonus) => new()
    {
        Gap = 4f,
        Across = Align.Center,
        Width = 70f,
        Children = { new Icon(CardPaint.IconOf(kind), 44f) { Color = CardPaint.ColorOf(kind) }, new Label(bonus) { Verbatim = true, Bold = true } },
    };

    /// <summary>
    /// The menu's handler runs first, and only then is the battle page's instance read and sent to
    /// the step with the opponents.
    /// </summary>
    private static void ShowOpponents()
    {
        TCG_Manager.Instance.OnClick_MenuBattle();
        TCG_ManagerBattlePvEorPvP.Instance.Show(TCG_ManagerBattlePvEorPvP.Step.Opponents);
    }

    /// <summary>
    /// The frame's colour tells the owner in the first two steps and the rarity in the last two.
    /// The constructor already calls this, so World must be usable once the base constructor has
    /// run.
    /// </summary>
    private TCG_CardListing Card(string key, Color frame) =>
        new(CardDesign.Find(key)!.ToCard(), World.Get<CardPictures>(), frame) { Width = CardWidth, Height = CardWidth * CardPaint.HeightPerWidth };
}

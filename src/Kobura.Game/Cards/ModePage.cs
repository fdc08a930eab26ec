/*
 * Builds the battle page's first step: a hint to the tutorial above two large tiles, one for each
 * kind of opponent. The constructor reads the state of TCG_ManagerBattlePvEorPvP once and adds a
 * failure notice or a spinner while no choice can be made. A tile only tells that manager which
 * step to show next. Follow touches nothing but the tutorial hint.
 */
using Kobura.Engine;
using Kobura.Stage.Interface;

namespace Kobura.Game.Cards;

/// <summary>The first choice on the battle page: an opponent from the school, or another player.</summary>
internal sealed class ModePage : CardPage
{
    private readonly Button _tutorial = new("New here? See how it is played", ShowTutorial, Roles.Button, "question") { Name = "to-tutorial" };

    public ModePage(TCG_Canvas canvas)
        : base(canvas)
    {
        var mode = TCG_ManagerBattlePvEorPvP.Instance;
        // The failed check is tested first, so it wins over CanChoose and offers
        // OnClick_MenuBattle as the way to try again. Null means that the choice is open and no
        // state is shown.
        Widget? state = mode.HasCheckFailed ? BlankState.Failed(TCG_Manager.Instance.OnClick_MenuBattle)
            : mode.CanChoose ? null
            : new Row { Gap = 12f, Anchor = Engine.Anchor.Center, Name = "checking", Children = { new Spinner(), new Label("Looking for a battle that waits for you…") } };
        Children.Add(Sheet("Battle", "sword", _tutorial, new Row
        {
            Gap = 20f,
            Grow = 1f,
            Across = Align.Stretch,
            Children =
            {
                ModeButton(
                    "Play against the school", "Kimi is the easiest. Beat them all, one after the other!", "cards",
                    "pve", ["Kimi_Nakano", "Ran_Ima", "Ren_Matsuda"], TCG_ManagerBattlePvEorPvP.Step.Opponents),
                ModeButton(
                    "Play against a player", "They may be anywhere in the school. Nobody loses a card.", "people",
                    "pvp", ["Voru_Vod", "Unknown_Girl", "Zevo_Zidodaro"], TCG_ManagerBattlePvEorPvP.Step.Players),
            },
        }, state));
    }

    /// <summary>
    /// The hint shows while no account is loaded and for a level 1 account with 0 experience; the
    /// first point gained hides it.
    /// </summary>
    public override void Follow() => _tutorial.Visible = TCG_Manager.Instance.Account is null or { level: 1, experiences: 0 };

    private static void ShowTutorial()
    {
        TCG_Manager.Instance.Open(MenuPage.Tutorial);
    }

    private Button ModeButton(string title, string text, string icon, string name, string[] shown, TCG_ManagerBattlePvEorPvP.Step step)
    {
        const float Width = 116f;
        var fan = new Row { Gap = 10f, Anchor = Engine.Anchor.Center };
        // Each key must name an existing card design, because the result of Find is used without a
        // null check. The pictures let clicks through, so that a press on the fan reaches the tile
        // around it.
        fan.Children.Add(
            shown.Select(key => new TCG_CardListing(Protocol.Cards.CardDesign.Find(key)!.ToCard(), World.Get<CardPictures>())
            {
                Width = Width, Height = Width * CardPaint.HeightPerWidth, IsClickThrough = true,
            }));
        // CanChoose is read while the tile is built, and this class doesn't update it afterwards.
        return new Button("", () => TCG_ManagerBattlePvEorPvP.Instance.Show(step), Roles.Tile)
        {
            Name = name,
            Grow = 1f,
            Enabled = TCG_ManagerBattlePvEorPvP.Instance.CanChoose,
            Children =
            {
                new Column
                {
                    Anchor = Engine.Anchor.Center,
                    Gap = 16f,
                    Across = Align.Center,
                    Children =
                    {
                        fan,
                        new Row { Gap = 10f, Children = { new Icon(icon, 26f), new Label(title, Roles.Heading) } },
                        new Label(text, Roles.Caption) { TextAlign = Align.Center, TextSize = 15f, MaxWidth = 340f },
                    },
                },
            },
        };
    }
}

/*
 * Lets the player open a card with life, skills and special paints on the map screen. The clock
 * badge and the pause menu row each look up the hud on the player's own avatar and flip the same
 * flag, _isOpen. OnStart fetches the components to show and hangs the card in the screen; OnFrame
 * shows, places and refills it by that flag.
 */
using System.Globalization;
using Kobura.Engine;
using Kobura.Game.Economy;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Combat;

[PartOf(Home.OwnAvatar)]
public sealed class LifeHud : Component
{
    private const float LeastTopMargin = 96f, CardGap = 8f;

    private readonly SkillsCard _card = new() { Visible = false };
    private Life _life = null!;
    private Paints _paints = null!;
    private bool _isOpen;

    [Listed(Order = 10)]
    private static readonly ClockButton Badge = new("life", static world => Own(world)?.Face, static world =>
    {
        if (Own(world) is { } hud)
        {
            hud._isOpen = !hud._isOpen;
        }
    })
    { IsReachableInMenus = true };

    [Listed(Order = 30)]
    private static readonly PauseRow PauseMenuButton = new(static pause => new Button("Life and skills", () =>
    {
        pause.Close();
        var hud = Own(pause.World)!;
        hud._isOpen = !hud._isOpen;
    }, icon: "heart")
    {
        Name = "life-and-skills",
        Visible = Own(pause.World) is not null,
    });

    private ClockFace? Face => _isOpen || _life.Left < _life.Most || _paints.Loaded is not null
        ? new("heart", "Life and skills", _life.Left.ToString(CultureInfo.CurrentCulture)) : null;

    /// <summary>
    /// Null until OnStart has set _life, so Face can read the fields without a check.
    /// </summary>
    private static LifeHud? Own(World world) => Avatar.Own(world)?.Object.Get<LifeHud>() is { _life: not null } hud ? hud : null;

    protected override void OnStart()
    {
        (_life, _paints) = (Object.Get<Life>()!, Object.Get<Paints>()!);
        World.Interface.Screen<MapHud>()?.Opened.Children.Add(_card);
    }

    protected override void OnFrame(float seconds)
    {
        var hud = World.Interface.Screen<MapHud>();
        _card.Visible = _isOpen && hud is { IsWhole: true };
        if (_card.Visible)
        {
            // The margin never falls below 96: a covered corner that ends at 100 gives 108, one
            // that ends at 50 gives 96.
            hud!.Opened.Margin = new Edges(16f, MathF.Max(LeastTopMargin, ICornerCard.CoveredCorner(World.Interface, but: hud).Bottom + CardGap), 0f, 0f);
            _card.Show(_life, _paints, Object.Get<Presence>()!);
        }
    }
}

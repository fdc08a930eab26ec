using System.Globalization;
using Kobura.Engine;
using Kobura.Game.Economy;
using Kobura.Game.Foundation;
using Kobura.Game.Interface;
using Kobura.Game.Player;

namespace Kobura.Game.Combat;

/// <summary>Shows the player's life beside the clock where it is at stake; a click on it opens a card with all the rest.</summary>
[PartOf(Home.OwnAvatar)]
public sealed class LifeHud : Component
{
    private readonly SkillsCard _card = new() { Anchor = Anchor.TopLeft, Margin = new Edges(16f, 96f, 0f, 0f), Visible = false };
    private Button _badge = null!;
    private Life _life = null!;
    private Paints _paints = null!;
    private long _shown = -1;
    private bool _isOpen;

    protected override void OnStart()
    {
        (_life, _paints) = (Object.Get<Life>()!, Object.Get<Paints>()!);
        _badge = new Button("", () => _isOpen = !_isOpen, Roles.Button, "heart") { Name = "life", Tip = "Your life and skills", Padding = new Edges(12f, 8f), Visible = false };
        if (World.Interface.Screen<MapHud>() is { } hud)
        {
            hud.Corner.Children.Insert(0, _badge);
            hud.Root.Children.Add(_card);
        }
    }

    protected override void OnFrame(float seconds)
    {
        if (_shown != _life.Left)
        {
            _shown = _life.Left;
            _badge.Text = _shown.ToString(CultureInfo.CurrentCulture);
        }

        _badge.Visible = _isOpen || _life.Left < _life.Most || _paints.Loaded is not null;
        _card.Visible = _isOpen && World.Interface.Screen<MapHud>() is { IsWhole: true };
        if (_card.Visible)
        {
            _card.Show(_life, _paints, Object.Get<Presence>() is { IsArmed: true } armed ? armed.Gear : null);
        }
    }
}

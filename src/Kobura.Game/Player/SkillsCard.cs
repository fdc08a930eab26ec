/*
 * Shows numbers from static game state in rows of a name and a value. The constructor builds the
 * rows once, and Refresh copies the current state into them, so the card stays as it was until
 * Refresh is called. Damage and experience are fixed texts.
 */
using System.Globalization;
using Kobura.Engine;
using AIP = Kobura.Game.Foundation.AllStaticMemberVariable.AIP;

namespace Kobura.Game.Player;

/// <summary>The player's life, skills and paint in numbers.</summary>
public sealed class SkillsCard : Panel
{
    /// <summary>
    /// The order matters: Refresh takes index + 1 as the loaded paint's number, so the fire paint
    /// at index 1 is marked when AMMO_CURRENT is 2.
    /// </summary>
    private static readonly (string Name, Ammo.AmmoType Kind)[] Paints =
        [("Power paint", Ammo.AmmoType.POWER), ("Fire paint", Ammo.AmmoType.FIRE), ("Shock paint", Ammo.AmmoType.SHOCK)];

    private readonly ProgressBar _life = new() { Grow = 1f };
    private readonly Label _opponents = Number();
    private readonly Label[] _paints = [.. Paints.Select(static _ => Number())];

    public SkillsCard()
    {
        (Name, Width, Padding) = ("skills", 260f, new Edges(16f, 14f));
        var rows = new Column { Gap = 6f, Children = { Line("Life", _life), Line("Damage", Number("3–6")), Line("Experience", Number("0")), Line("Opponents", _opponents) } };
        rows.Children.Add(Paints.Select((p, i) => Line(p.Name, _paints[i])));
        Children.Add(rows);
    }

    public void Refresh()
    {
        _life.Value = AIP.PLAYERS_LIFE / (float)ActionMenu.FullLife;
        // The parent is the row from Line, so the name disappears together with the number.
        _opponents.Parent!.Visible = AIP.CREEPERS != 0;
        _opponents.Text = AIP.CREEPERS.ToString(CultureInfo.CurrentCulture);
        for (int i = 0; i < Paints.Length; i++)
        {
            bool isLoaded = Ammo.AMMO_CURRENT == i + 1;
            int left = Ammo.Left(Paints[i].Kind);
            _paints[i].Text = left.ToString(CultureInfo.CurrentCulture);
            _paints[i].Parent!.Visible = left > 0;
            _paints[i].Role = isLoaded ? Roles.Badge : Roles.Text;
        }
    }

    private static Label Number(string text = "") => new(text) { Bold = true, Verbatim = true, Wrap = false };

    /// <summary>
    /// A bar takes the free width itself; otherwise the name takes it and pushes the number to the
    /// right edge.
    /// </summary>
    private static Row Line(string name, Widget value) =>
        new() { Gap = 12f, Children = { new Label(name) { Wrap = false, Grow = value is ProgressBar ? 0f : 1f, TextSize = 15f }, value } };
}

/*
 * Draws the card with life, damage, armour, experience and a row for each of three special paints.
 * The constructor builds the rows once, and Show must be called with the current components to
 * refresh them. The Paints table, _paints and _left run in parallel, so an index means the same
 * paint in all three.
 */
using System.Globalization;
using Kobura.Engine;
using Kobura.Game.Economy;
using Kobura.Game.SmallAvatars;
using Kobura.Stage;
using Kobura.Stage.Saves;

namespace Kobura.Game.Combat;

public sealed class SkillsCard : Panel
{
    private static readonly (string Name, PaintKind Kind)[] Paints =
        [("Power paint", PaintKind.Power), ("Fire paint", PaintKind.Fire), ("Shock paint", PaintKind.Shock)];

    private static bool ComesWithGifts => EditionHas.SmallFigures;

    private readonly ProgressBar _life = new() { Grow = 1f };
    private readonly Label _damage = Number(), _armor = Number(), _experience = Number();
    private readonly Label[] _paints = [.. Paints.Select(static _ => Number())];
    /// <summary>
    /// Counts last written to the labels, so that text is made only when a number changes. They
    /// start at 0, and a row with 0 shots is hidden, so its empty label isn't seen.
    /// </summary>
    private readonly int[] _left = new int[Paints.Length];

    public SkillsCard()
    {
        (Name, Width, Padding) = ("skills", 260f, new Edges(16f, 14f));
        var rows = new Column { Gap = 6f, Children = { Line("Life", _life), Line("Damage", _damage), Line("Armour", _armor) } };
        rows.Children.Add(Line(ComesWithGifts ? "Experience from gifts" : "Experience", _experience));
        rows.Children.Add(Paints.Select((p, i) => Line(p.Name, _paints[i])));
        rows.Children.Add(new Label("Life, damage and armour count in games with paint, puppets and monsters.", Roles.Caption));
        rows.Children.Add(ComesWithGifts ? null : new Label(SaveGame.ExperienceExplanation, Roles.Caption));
        Children.Add(rows);
    }

    public void Show(Life life, Paints paints, Presence worn)
    {
        long experience = ComesWithGifts ? Figure.Number("vw_exp") : SaveGame.Instance.newJSON.jsonMiyaneKoburaStats.miyanesExp;
        _experience.Text = experience.ToString(CultureInfo.CurrentCulture);
        // Without the cast this would be a whole-number division, and 30 of 40 would give 0
        // instead of 0.75.
        _life.Value = life.Left / (float)life.Most;
        (_damage.Text, _armor.Text) = (worn.IsArmed ? $"{worn.Gear.Least}–{worn.Gear.Most}" : "3–6", worn.Gear.Armor.ToString(CultureInfo.CurrentCulture));
        for (int i = 0; i < Paints.Length; i++)
        {
            int left = paints.Left(Paints[i].Kind);
            if (left != _left[i])
            {
                _left[i] = left;
                _paints[i].Text = left.ToString(CultureInfo.CurrentCulture);
            }

            // The parent is the Row from Line, so the name disappears together with the number.
            _paints[i].Parent!.Visible = left > 0;
            _paints[i].Role = paints.Loaded == Paints[i].Kind ? Roles.Badge : Roles.Text;
        }
    }

    private static Label Number(string text = "") => new(text) { Bold = true, Verbatim = true, Wrap = false };

    private static Row Line(string name, Widget value) =>
        new() { Gap = 12f, Children = { new Label(name) { Wrap = false, LeastTextScale = 0.8f, Grow = value is ProgressBar ? 0f : 1f, TextSize = 15f }, value } };
}

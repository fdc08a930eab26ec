using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Models;

namespace Kobura.Game.Minigames;

/// <summary>A player's figure on the board. It hops from field to field; escalators and eels carry it in one go.</summary>
public sealed class GameFigure : Component
{
    private const float MetresPerSecond = 5f;

    private static readonly Color[] Colors = [Palette.Red, Palette.Sky, Palette.Mustard, Palette.Leaf, Palette.Rose, Palette.Teal, Palette.Coral, Palette.RoofBlue];

    private static readonly Mesh Shape = Shapes.Of(
        static d =>
        {
            d.Lathe(Vector3.Zero, [new(0.3f, 0f), new(0.3f, 0.08f), new(0.16f, 0.2f), new(0.12f, 0.62f), new(0.2f, 0.68f)], 16);
            d.Ball(new Vector3(0f, 0.88f, 0f), 0.23f, 3);
        },
        "figure");

    private int _lastField;

    /// <summary>The field on which the figure stands or to which it is moving.</summary>
    public int Field { get; private set; }

    public bool IsMoving { get; private set; }

    /// <summary>Called with the field on which the figure has come to rest.</summary>
    public Action<int>? Arrived { get; set; }

    /// <summary>Number of the player's starting place in the round.</summary>
    public int Number { get; set; }

    public Doer Owner { get; set; }

    private Vector3 Target => EelBoard.PlaceOf(Field) + new Vector3(((Number % 3) - 1) * 0.4f, 0f, 0.2f + (Number / 3 % 2 * 0.36f));

    /// <param name="eyes">The number on the dice; 0 puts the figure on its field at once.</param>
    public void Go(int from, int eyes)
    {
        (Field, _lastField, IsMoving) = (from, Math.Min(from + eyes, EelBoard.End), eyes > 0);
        if (eyes == 0)
        {
            Transform.LocalPosition = Target;
        }
    }

    public void Glide(int to) => (Field, _lastField, IsMoving) = (to, to, true);

    protected override void OnWake()
    {
        Object.Add<MeshRenderer>(r => (r.Mesh, r.Material) = (Shape, new Material("figure") { Tint = Colors[Number % Colors.Length], Outline = 0.006f }));
        Object.AddChild("Name", new Vector3(0f, 1.45f, 0f)).Add<TextLabel>(t => (t.Text, t.LetterMetres) = (Owner.Player?.Name ?? AllStaticMemberVariable.MP_PLAYERS_USER_NAME, 0.22f));
    }

    protected override void OnFrame(float seconds)
    {
        Visibility.Show(Object, !GameField.IsHidden(Owner));
        if (!IsMoving)
        {
            return;
        }

        var way = Target - (Transform.LocalPosition with { Y = Target.Y });
        float length = way.Length();
        if (length > MetresPerSecond * seconds)
        {
            var at = (Transform.LocalPosition with { Y = Target.Y }) + (way / length * MetresPerSecond * seconds);
            Transform.LocalPosition = at + new Vector3(0f, 0.35f * MathF.Abs(MathF.Sin(length * 1.6f)), 0f);
            return;
        }

        Transform.LocalPosition = Target;
        if (Field < _lastField)
        {
            Field++;
        }
        else
        {
            IsMoving = false;
            Arrived?.Invoke(Field);
        }
    }
}

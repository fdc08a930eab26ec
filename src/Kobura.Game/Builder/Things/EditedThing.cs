/*
 * Offers one thing on a BuildingGround for editing, in world coordinates. The thing is looked up
 * by its id at each access, so one that was taken away meanwhile is simply not changed. Setting
 * Form only previews; Settle then puts what the ground holds by that time.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Builder;

/// <summary>A placed thing that the player edits. Other players see a change once it is complete.</summary>
public sealed record EditedThing(BuildingGround Ground, string Id) : IEditable
{
    public EditTools Tools => EditTools.All;

    public IReadOnlyList<Pattern> Patterns => Ground.Things[Id]?.Kind.Variants ?? [];

    public bool Exists => !Ground.IsDestroyed && Ground.Things[Id] is not null;

    public Vector3 Middle => Ground.ObjectOf(Id) is { } it ? Bounds.Of(it).Center : Form.Place;

    /// <summary>
    /// Keeps only the turn about the vertical axis, so the axes stay level for a tilted thing.
    /// </summary>
    public Quaternion Axes => Quaternion.CreateFromAxisAngle(Vector3.UnitY, Angles.FromRotation(Form.Turn).Y * MathF.PI / 180f);

    public Form Form
    {
        get => Ground.Things[Id] is { } thing ? thing.Form with { Place = thing.Form.Place + Ground.Transform.Position, Pattern = thing.Pattern } : default;
        set
        {
            if (Ground.Things[Id] is { } thing)
            {
                // The pattern moves from the form to the thing itself, and the getter joins them
                // again.
                Ground.Preview(thing with
                {
                    Pattern = value.Pattern,
                    Form = value with { Pattern = null, Place = Ground.AllowedPlaceNear(value.Place - Ground.Transform.Position), Size = PlacedThing.ClampSize(value.Size) },
                });
            }
        }
    }

    public void Settle()
    {
        if (Ground.Things[Id] is { } thing)
        {
            Ground.Put(thing);
        }
    }
}

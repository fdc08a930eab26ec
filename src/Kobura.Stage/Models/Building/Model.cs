/*
 * Collects everything a thing or place consists of: one draft of coloured geometry per Finish,
 * plus plain lists of solids, seats, lamps and placed things. Drawing methods go through Paint,
 * which picks the draft and sets its current colour, while the lists are filled separately, so a
 * visible box blocks nobody until a solid is added too. Put copies a finished model into a larger
 * one and moves all of these parts together. LightAsRoom belongs at the end, since it bakes tones
 * into the colours and merges drafts. ModelObjects later turns the lists into scene objects.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Models;

/// <summary>The parts of a thing or a whole place, in metres. A thing stands on y = 0 and faces forward (Z).</summary>
public sealed class Model
{
    /// <summary>
    /// Indexed by the number of the Finish, so the enum values must run from 0 without gaps. An
    /// entry stays null until something is painted with that finish.
    /// </summary>
    private readonly Shapes.Draft?[] _drafts = new Shapes.Draft?[Enum.GetValues<Finish>().Length];

    public List<Solid> Solids { get; } = [];

    public List<SeatSpot> Seats { get; } = [];

    public List<LampSpot> Lamps { get; } = [];

    public List<ThingSpot> Things { get; } = [];

    public Shapes.Draft? DraftOf(Finish finish) => _drafts[(int)finish];

    /// <summary>
    /// Returns the shared draft of the finish, not a new one. The colour stays set on it until the
    /// next Paint with the same finish, so finish drawing in one colour before asking for another.
    /// </summary>
    public Shapes.Draft Paint(Color color, Finish finish = Finish.Matte)
    {
        var draft = _drafts[(int)finish] ??= new Shapes.Draft();
        draft.Color = color;
        return draft;
    }

    /// <summary>Draws a box; the position is the middle of its underside.</summary>
    public Model Post(Color color, float x, float y, float z, float width, float height, float depth, float round = 0f)
    {
        Paint(color).Post(new Vector3(x, y, z), width, height, depth, round);
        return this;
    }

    public Model Rod(Color color, Vector3 from, Vector3 to, float radius, int sides = 6, float? endRadius = null)
    {
        Paint(color).Rod(from, to, radius, sides, endRadius);
        return this;
    }

    /// <summary>
    /// Takes two opposite corners in either order, because Abs keeps the size positive.
    /// </summary>
    public void Solid(Vector3 min, Vector3 max, bool isOpen = false) =>
        Solids.Add(new Solid((min + max) / 2f, Vector3.Abs(max - min), Quaternion.Identity, IsSeeThrough: isOpen));

    /// <summary>
    /// The foot is the middle of the underside, as in Post, so the centre lies half the height
    /// above it.
    /// </summary>
    public void SolidPost(Vector3 foot, float width, float height, float depth, bool isOpen = false) =>
        Solids.Add(new Solid(foot + new Vector3(0f, height / 2f, 0f), new Vector3(width, height, depth), Quaternion.Identity, HasFootShade: true, IsSeeThrough: isOpen));

    public void SolidOverhead(Vector3 middle, Vector3 size) => Solids.Add(new Solid(middle, size, Quaternion.Identity, IsRoof: true));

    /// <summary>The ridge runs along X.</summary>
    public Model SaddleRoof(Color color, Vector3 min, Vector3 max, float thickness)
    {
        // The lower layer casts the shadow, and the upper one can look wet or snowy.
        float tiles = thickness / 4f;
        var up = new Vector3(0f, thickness - tiles, 0f);
        Paint(color).Saddle(min, max, thickness - tiles);
        Paint(color, Finish.Airy).Saddle(min + up, max + up, tiles);
        float ridge = (min.Z + max.Z) / 2f;
        foreach (float eaves in (ReadOnlySpan<float>)[min.Z, max.Z])
        {
            // Multiplying by the sign makes Z positive for both halves, so the slope stays between
            // -90 and 90 degrees. With Y from 3 to 5 and Z from 0 to 4, the ridge is at 2 and the
            // rises are (0, 2, 2) and (0, -2, 2), which gives 45 and -45 degrees.
            var rise = new Vector3(0f, max.Y - min.Y, ridge - eaves) * MathF.Sign(ridge - eaves);
            float slope = MathF.Atan2(rise.Y, rise.Z);
            // The thickness is measured straight up, so the cosine turns it into the thickness
            // across the tilted slab. The angle is negated because a positive turn about X tips
            // the Z axis downwards.
            Solids.Add(new Solid(
                new Vector3((min.X + max.X) / 2f, (min.Y + max.Y + thickness) / 2f, (eaves + ridge) / 2f),
                new Vector3(max.X - min.X, thickness * MathF.Cos(slope), rise.Length()),
                Quaternion.CreateFromAxisAngle(Vector3.UnitX, -slope),
                IsRoof: true));
        }

        return this;
    }

    public void Seat(Vector3 position, float yaw = 0f, SeatHands? hands = null) => Seats.Add(new SeatSpot(position, yaw, hands));

    public void Lamp(Vector3 position, float range = 7f, float strength = 1f, bool nightOnly = true, Bounds? room = null) =>
        Lamps.Add(new LampSpot(position, Palette.Lamp, range, strength, nightOnly, room));

    public Model Thing(string template, Vector3 position, float yaw = 0f, float scale = 1f, string? name = null)
    {
        Things.Add(new ThingSpot(template, position, yaw, scale, name));
        return this;
    }

    /// <summary>Call it when the model is complete.</summary>
    public void LightAsRoom()
    {
        // Geometry already painted as Inner keeps its colours, since the loop shades the other
        // drafts before adding them here.
        var inner = _drafts[(int)Finish.Inner] ??= new Shapes.Draft();
        foreach (var finish in (ReadOnlySpan<Finish>)[Finish.Matte, Finish.Airy, Finish.Small, Finish.Painted])
        {
            if (_drafts[(int)finish] is { } draft)
            {
                for (int i = 0; i < draft.CornerCount; i++)
                {
                    // North and south sides get another tone than east and west sides, so that edges are visible.
                    var n = draft.Normals[i];
                    // Faces get 1.0 when they point up, 0.68 down, 0.89 along X and 0.79 along Z.
                    draft.Colors[i] = draft.Colors[i].Shade(0.84f + (0.16f * n.Y) + (0.05f * (MathF.Abs(n.X) - MathF.Abs(n.Z))));
                }

                inner.Add(draft, Matrix4x4.Identity);
                // Without this the same surfaces would be drawn twice. A draft fetched earlier
                // through Paint no longer belongs to the model after this point.
                _drafts[(int)finish] = null;
            }
        }
    }

    /// <summary>
    /// The lists are new, so the copy keeps its fixtures while the much larger drafts can be
    /// released. Prop holds on to such a copy.
    /// </summary>
    internal Model WithoutSurfaces()
    {
        var bare = new Model();
        bare.Solids.AddRange(Solids);
        bare.Seats.AddRange(Seats);
        bare.Lamps.AddRange(Lamps);
        bare.Things.AddRange(Things);
        return bare;
    }

    internal void DropSurfaces() => Array.Clear(_drafts);

    /// <summary>
    /// The part must be another model, because adding to a list while it is being enumerated
    /// throws. The tint reaches the drafts but not the placed things.
    /// </summary>
    public Model Put(Model part, Vector3 at, float yaw = 0f, float scale = 1f, Color? tint = null)
    {
        var turn = Angles.ToRotation(0f, yaw, 0f);
        // Scale comes first, then the turn, then the move; in another order the offset itself
        // would be scaled or turned.
        var place = Matrix4x4.CreateScale(scale) * Matrix4x4.CreateFromQuaternion(turn) * Matrix4x4.CreateTranslation(at);
        for (int i = 0; i < _drafts.Length; i++)
        {
            if (part._drafts[i] is { } draft)
            {
                (_drafts[i] ??= new Shapes.Draft()).Add(draft, place, tint);
            }
        }

        foreach (var s in part.Solids)
        {
            // The right-hand rotation applies first, so the solid keeps its own tilt and is then
            // turned with the part.
            Solids.Add(s with { Center = Vector3.Transform(s.Center, place), Size = s.Size * scale, Rotation = turn * s.Rotation });
        }

        foreach (var s in part.Seats)
        {
            Seats.Add(s with { Position = Vector3.Transform(s.Position, place), Yaw = s.Yaw + yaw });
        }

        foreach (var l in part.Lamps)
        {
            // Range and strength stay as they are, even when the part is scaled.
            Lamps.Add(l with { Position = Vector3.Transform(l.Position, place), Room = l.Room?.Transform(place) });
        }

        foreach (var t in part.Things)
        {
            Things.Add(t with { Position = Vector3.Transform(t.Position, place), Yaw = t.Yaw + yaw, Scale = t.Scale * scale });
        }

        return this;
    }
}

using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Combat;
using Kobura.Game.Interactions;
using Kobura.Game.Island;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Places;
using Kobura.Game.Player;
using Kobura.Game.Rides;
using Kobura.Stage.Models;
using Kobura.Stage.People;
using Kobura.Stage.Things;

namespace Kobura.Game.Multiplayer;

/// <summary>
/// Where a body may be beside somebody's: not in, over or under them, nor with the face at their hips or the hips at their face. Whatever another game tells of
/// a player, a student, an animal or a puppet, it shows beside them. Things have <see cref="SharedThing"/> and the building ground for that.
/// </summary>
internal static class StandsBeside
{
    /// <summary>Metres between the hips of two who stand arm in arm.</summary>
    internal const float ArmInArm = 0.32f;

    // Metres from a face to another one's hips, and up or down from where on they have nothing to do with each other; all for two of the usual size.
    private const float Face = 0.46f, Over = 0.6f;

    /// <summary>How many times as tall is much, and by how many metres people stand higher or lower on stairs.</summary>
    private const float Much = 1.5f, Step = 0.25f;

    /// <summary>Metres within which anybody is looked for.</summary>
    private const float Around = 2f;

    /// <summary>Call it when everything else has moved the body.</summary>
    public static void Keep(Skeleton body)
    {
        if (Moved(body.Object) is not { } it)
        {
            return;
        }

        float size = it.Transform.WorldScale.Y;
        bool isAnimal = body.Object.Get<Animal>() is not null;
        foreach (var person in it.World.Live<Person>())
        {
            var other = person.Object;
            float around = Around * MathF.Max(size, other.Transform.WorldScale.Y);
            if (other != it && Vector3.DistanceSquared(it.Transform.Position, other.Transform.Position) < around * around && !MayBeAt(it, other, isAnimal))
            {
                GiveWay(it, body, other, Face);
            }
        }
    }

    /// <summary>Has somebody go aside as far as that takes.</summary>
    /// <param name="face">Metres between a face and the other one's hips.</param>
    public static void GiveWay(SceneObject who, Skeleton body, SceneObject other, float face)
    {
        if (other.Get<Skeleton>() is { } others)
        {
            GiveWay("Hips", "Hips", ArmInArm);
            GiveWay("Head", "Hips", face);
            GiveWay("Hips", "Head", face);
        }

        // Animals sniff here and look there, and nobody has them slide about for that or by moving.
        Vector3? Place(Skeleton whose, string part) =>
            body.Object.Get<Animal>() is null ? whose[part]?.Position : whose.Modelled(part) is { } usual ? whose.Transform.Point(usual) : null;

        // Straight away from the other one, also if the head is past them already, as that of something long.
        void GiveWay(string part, string othersPart, float least)
        {
            if (Place(body, part) is not { } own || Place(others, othersPart) is not { } theirs)
            {
                return;
            }

            float size = who.Transform.WorldScale.Y, othersSize = other.Transform.WorldScale.Y;
            var (up, gap, way) = (other.Transform.Up, own - theirs, who.Transform.Position - theirs);
            float above = Vector3.Dot(gap, up);
            gap -= above * up;
            way -= Vector3.Dot(way, up) * up;
            way = way.Length() > 0.01f ? Vector3.Normalize(way) : other.Transform.Right;
            least *= (size + othersSize) / 2f;
            float along = Vector3.Dot(gap, way), needed = (least * least) - gap.LengthSquared() + (along * along);
            if (MathF.Abs(above) < Over * MathF.Max(size, othersSize) && needed > 0f && MathF.Sqrt(needed) > along)
            {
                who.Transform.Position += way * (MathF.Sqrt(needed) - along);
            }
        }
    }

    /// <summary>What another game moves with that body, which may be only what a player looks like; null for nothing. Monsters are fought, and rides ridden.</summary>
    private static SceneObject? Moved(SceneObject body) =>
        body.Get<Animal>() is null ? body.Get<Animator>() is { IsLed: true } && body.Get<Monster>() is null ? body : null
        : body.GetAbove<NetView>() is { IsMine: false, Enabled: true, Object: var it } && it.Get<Monster>() is null && it.Get<Carrier>() is null
            && (it == body || Disguise.HidesAsAnimal(it)) ? it : null;

    /// <summary>
    /// People on the same ground may bow, kneel or come as near as they like, but for students, who don't mean it. Who rides, sits, or goes along with somebody is
    /// where that has put them, if nobody else has room there. And nobody gives way to whom the player doesn't see.
    /// </summary>
    private static bool MayBeAt(SceneObject it, SceneObject other, bool isAnimal)
    {
        if ((other.Get<Avatar>() is { } player && it.World.Get<HiddenPlayers>().Contains(player)) || other.Get<Disguise>() is { IsUnseen: true })
        {
            return true;
        }

        if (it.Get<Person>() is not null && it.Get<Avatar>() is null)
        {
            return false;
        }

        var (up, way) = (other.Transform.Up, it.Transform.Position - other.Transform.Position);
        float above = Vector3.Dot(way, up), far = (way - (above * up)).Length();
        float size = it.Transform.WorldScale.Y, others = other.Transform.WorldScale.Y;
        return (!isAnimal && MathF.Max(size, others) < Much * MathF.Min(size, others) && MathF.Abs(above) < Step)
            || it.Get<Companion>()?.Leader?.Object == other || other.Get<Companion>()?.Leader?.Object == it
            || (far > Sitter.Lap && (it.Get<Rider>()?.Carrier is not null || it.Get<Companion>()?.Leader is not null
                || it.World.Live<Seat>().Any(s => ((Seat)s).Sitter == it && Vector3.Distance(s.Transform.Position, it.Transform.Position) < 1f)));
    }
}

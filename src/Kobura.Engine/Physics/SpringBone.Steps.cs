/*
 * Simulates a tree of bones as points that keep their speed from step to step, and turns each bone
 * towards its swinging child. OnLateFrame gathers the links once, takes in rotations set by other
 * code, runs Swing in even steps and lets Write put the result into the transforms. Parents stand
 * before their children in _links, so a single forward pass sees each parent finished. Settle
 * returns the bones to rest when the camera is far or the component is disabled.
 */
using System.Numerics;
using System.Runtime.InteropServices;

namespace Kobura.Engine;

public sealed partial class SpringBone
{
    private const float LeastTeleportMetres = 1.5f;

    private const int MostStepsPerFrame = 4;

    private readonly List<SpringLink> _links = [];
    /// <summary>
    /// Share of the previous step, which Swing needs to convert the last movement to a step of
    /// another length.
    /// </summary>
    private float _lastShare = 1f;
    private bool _isStill = true;

    protected internal override void OnLateFrame(float seconds)
    {
        if (_links.Count == 0)
        {
            Gather(Root ?? Transform, -1);
        }

        if (IsFar())
        {
            Settle();
            return;
        }

        var links = CollectionsMarshal.AsSpan(_links);
        foreach (ref var link in links)
        {
            link.UpdateRest();
        }

        ref var root = ref links[0];
        var (start, end) = (root.Position, root.Bone!.Position);
        float scale = root.Bone.WorldScale.Y;
        // After a rest or a jump of more than 1.5 m the chain starts without speed; otherwise the
        // root's leap would whip it about.
        if (_isStill || Vector3.DistanceSquared(start, end) > LeastTeleportMetres * LeastTeleportMetres)
        {
            _isStill = false;
            root.Position = end;
            PlaceAtRest(links, scale);
        }
        else if (seconds > 0f)
        {
            // Whole steps would not match the frames and make hair tremble, so the frame's time is divided evenly.
            float all = MathF.Min(seconds * StepsPerSecond, MostStepsPerFrame);
            // With 60 steps a second, a frame of 1/40 s gives 1.5, so two steps of 0.75. The 0.05
            // keeps a frame slightly over one step from being split, and time beyond four steps is
            // dropped.
            int count = (int)MathF.Ceiling(all - 0.05f);
            count = Math.Max(count, 1);
            for (int i = 1; i <= count; i++)
            {
                root.Position = Vector3.Lerp(start, end, (float)i / count);
                Swing(links, scale, all / count);
            }
        }

        Write(links);
    }

    protected internal override void OnDisable() => Settle();

    private bool IsFar()
    {
        var cameras = World.Live<Camera>();
        // Only the first camera counts; without one the bones keep swinging.
        return cameras.Count > 0 && Vector3.DistanceSquared(cameras[0].Transform.Position, Transform.Position) > MostCameraMetres * MostCameraMetres;
    }

    private void Settle()
    {
        if (!_isStill)
        {
            _isStill = true;
            foreach (ref var link in CollectionsMarshal.AsSpan(_links))
            {
                // Takes in a rotation set by other code first, so that the next line doesn't
                // overwrite it with an older one.
                link.UpdateRest();
                link.Bone?.LocalRotation = link.Rest;
            }
        }
    }

    private void Gather(Transform bone, int parent)
    {
        int number = _links.Count;
        var offset = parent < 0 ? Vector3.Zero : bone.LocalPosition;
        _links.Add(new SpringLink(bone, parent, offset));
        foreach (var child in bone.Children)
        {
            Gather(child, number);
        }

        if (parent >= 0)
        {
            // The span is fetched anew because the recursion may have grown the list and moved its
            // storage.
            CollectionsMarshal.AsSpan(_links)[parent].Children++;
        }

        if (bone.Children.Count == 0 && parent >= 0)
        {
            // The last bone swings too, so it gets an end. It counts as long as the bone before it.
            _links.Add(new SpringLink(null, number, offset));
            CollectionsMarshal.AsSpan(_links)[number].Children = 1;
        }
    }

    private static void PlaceAtRest(Span<SpringLink> links, float scale)
    {
        TurnRoot(ref links[0]);
        for (int i = 1; i < links.Length; i++)
        {
            ref var link = ref links[i];
            ref var parent = ref links[link.Parent];
            link.Position = link.LastPosition = parent.Position + Vector3.Transform(link.Offset * scale, parent.Turn);
            link.Turn = parent.Turn * link.Rest;
        }
    }

    /// <param name="share">Length of this step as a share of a whole one, which takes 1 / <see cref="StepsPerSecond"/> seconds.</param>
    private void Swing(Span<SpringLink> links, float scale, float share)
    {
        // Movement per step shrinks with the step: with Damping 0.1, going from share 1 to 0.5
        // keeps 0.9^0.5 * 0.5, about 0.47.
        float kept = MathF.Pow(1f - Math.Clamp(Damping, 0f, 1f), share) * share / _lastShare;
        float drawn = Math.Clamp(Elasticity * share * share, 0f, 1f);
        var push = Acceleration * (share * share / (StepsPerSecond * StepsPerSecond));
        _lastShare = share;
        // The previous step bent the root towards its child, so each step starts again from the
        // unbent turn.
        TurnRoot(ref links[0]);
        for (int i = 1; i < links.Length; i++)
        {
            ref var link = ref links[i];
            ref var parent = ref links[link.Parent];
            var offset = link.Offset * scale;
            var rest = parent.Position + Vector3.Transform(offset, parent.Turn);
            // Several children would each turn the parent their own way, and a zero offset has no
            // direction to normalize.
            if (parent.Children > 1 || offset == Vector3.Zero)
            {
                // A bone with several children, such as a waistband, keeps its direction. Only its children swing.
                link.Position = rest;
                link.Turn = parent.Turn * link.Rest;
                continue;
            }

            var now = link.Position + ((link.Position - link.LastPosition) * kept) + push;
            link.LastPosition = link.Position;
            now += (rest - now) * drawn;
            link.Position = parent.Position + Bend(rest - parent.Position, now - rest, offset.Length());
            // Turning the parent from the rest direction to the actual one makes the bone point at
            // this link. The next line passes the bend down the chain.
            parent.Turn = Quaternion.Normalize(Angles.Between(
                Vector3.Normalize(rest - parent.Position), Vector3.Normalize(link.Position - parent.Position)) * parent.Turn);
            link.Turn = parent.Turn * link.Rest;
        }
    }

    private static void TurnRoot(ref SpringLink root) =>
        root.Turn = (root.Bone!.Parent?.Rotation ?? Quaternion.Identity) * root.Rest;

    private Vector3 Bend(Vector3 rest, Vector3 bend, float length)
    {
        // Two points on a sphere are at most twice its radius apart, so Stiffness 0 allows any
        // bend and 1 none. The result is stretched back to the bone's length.
        float most = length * 2f * (1f - Stiffness);
        float bent = bend.Length();
        var way = bent > most ? rest + (bend * (most / bent)) : rest + bend;
        float far = way.Length();
        return far > 1e-6f ? way * (length / far) : rest;
    }

    private static void Write(Span<SpringLink> links)
    {
        foreach (ref var link in links)
        {
            if (link.Bone is not null)
            {
                var above = link.Parent >= 0 ? links[link.Parent].Turn : link.Bone.Parent?.Rotation ?? Quaternion.Identity;
                // Written lets UpdateRest tell this rotation from one set by other code, which
                // would become the new rest.
                link.Written = link.Bone.LocalRotation = Quaternion.Normalize(Quaternion.Inverse(above) * link.Turn);
            }
        }
    }
}

using System.Numerics;
using System.Runtime.InteropServices;

namespace Kobura.Engine;

public sealed partial class SpringBone
{
    private const float Warp = 1.5f;
    private const int MostSteps = 4;

    private readonly List<SpringLink> _links = [];
    private float _time;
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
            link.NoteRest();
        }

        ref var root = ref links[0];
        var place = root.Bone!.Position;
        float scale = root.Bone.WorldScale.Y;
        bool isWarped = _isStill || Vector3.DistanceSquared(place, root.Position) > Warp * Warp;
        root.Position = place;
        _time = MathF.Min(_time + seconds, MostSteps / UpdateRate);
        if (isWarped)
        {
            _isStill = false;
            _time = 0f;
            Swing(links, scale, 0f, isWarped);
        }

        while (_time >= 1f / UpdateRate)
        {
            _time -= 1f / UpdateRate;
            Swing(links, scale, 1f / UpdateRate, isWarped: false);
        }

        Write(links);
    }

    protected internal override void OnDisable() => Settle();

    private bool IsFar()
    {
        var cameras = World.Live<Camera>();
        return cameras.Count > 0 && Vector3.DistanceSquared(cameras[0].Transform.Position, Transform.Position) > Distance * Distance;
    }

    /// <summary>Back to the modelled shape.</summary>
    private void Settle()
    {
        if (!_isStill)
        {
            _isStill = true;
            foreach (ref var link in CollectionsMarshal.AsSpan(_links))
            {
                link.NoteRest();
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
            CollectionsMarshal.AsSpan(_links)[parent].Children++;
        }

        if (bone.Children.Count == 0 && parent >= 0)
        {
            // The last bone turns too: it points to an end that goes on as far as the bone before it.
            _links.Add(new SpringLink(null, number, offset));
            CollectionsMarshal.AsSpan(_links)[number].Children = 1;
        }
    }

    private void Swing(Span<SpringLink> links, float scale, float seconds, bool isWarped)
    {
        links[0].Turn = (links[0].Bone!.Parent?.Rotation ?? Quaternion.Identity) * links[0].Rest;
        var push = Force * (seconds * seconds);
        for (int i = 1; i < links.Length; i++)
        {
            ref var link = ref links[i];
            ref var parent = ref links[link.Parent];
            var offset = link.Offset * scale;
            var rest = parent.Position + Vector3.Transform(offset, parent.Turn);
            if (isWarped)
            {
                link.Position = link.Before = rest;
            }
            else if (parent.Children > 1)
            {
                // Where several hang on one bone, as at a waistband, that bone stays as it is and they swing below it.
                link.Position = rest;
            }
            else
            {
                var now = link.Position + ((link.Position - link.Before) * (1f - Damping)) + push;
                link.Before = link.Position;
                now += (rest - now) * Elasticity;
                float length = offset.Length();
                float most = length * 2f * (1f - Stiffness);
                var bend = now - rest;
                float bent = bend.Length();
                now = bent > most ? rest + (bend * (most / bent)) : now;
                var way = now - parent.Position;
                float far = way.Length();
                link.Position = far > 1e-6f ? parent.Position + (way * (length / far)) : rest;
            }

            if (parent.Children == 1 && offset != Vector3.Zero)
            {
                var from = Vector3.Normalize(rest - parent.Position);
                var to = Vector3.Normalize(link.Position - parent.Position);
                parent.Turn = Quaternion.Normalize(Turning.Between(from, to) * parent.Turn);
            }

            link.Turn = parent.Turn * link.Rest;
        }
    }

    private static void Write(Span<SpringLink> links)
    {
        foreach (ref var link in links)
        {
            if (link.Bone is not null)
            {
                var above = link.Parent >= 0 ? links[link.Parent].Turn : link.Bone.Parent?.Rotation ?? Quaternion.Identity;
                link.Written = link.Bone.LocalRotation = Quaternion.Normalize(Quaternion.Inverse(above) * link.Turn);
            }
        }
    }
}

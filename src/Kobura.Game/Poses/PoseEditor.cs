using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Poses;

/// <summary>
/// Holds a person still and turns the bones one by one. Who walks on moves normally again.
/// </summary>
public sealed class PoseEditor : Component
{
    private const float Going = 0.3f;

    /// <summary>Degrees that each bone is turned from how it was when the person stopped.</summary>
    private readonly Dictionary<Transform, (Quaternion From, Vector3 By)> _turned = [];

    /// <summary>True while the person keeps its pose.</summary>
    public bool IsStill => Object.Get<Animator>() is { Enabled: false };

    public void Freeze() => Object.Get<Animator>()?.Enabled = false;

    public void Release()
    {
        _turned.Clear();
        Object.Get<Animator>()?.Enabled = true;
    }

    /// <summary>Degrees about the bone's three axes.</summary>
    public Vector3 TurnOf(string bone) => Object.Get<Skeleton>()?[bone] is { } it && _turned.TryGetValue(it, out var turned) ? turned.By : Vector3.Zero;

    public void Turn(string bone, Vector3 degrees)
    {
        if (Object.Get<Skeleton>()?[bone] is not { } it)
        {
            return;
        }

        Freeze();
        var from = _turned.TryGetValue(it, out var before) ? before.From : it.LocalRotation;
        _turned[it] = (from, degrees);
        it.LocalRotation = from * Angles.ToRotation(degrees);
    }

    protected override void OnFrame(float seconds)
    {
        if (IsStill && Object.Get<CharacterBody>()?.Walk.Length() > Going)
        {
            Release();
        }
    }
}

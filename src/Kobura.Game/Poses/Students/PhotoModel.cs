using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Game.Npc;
using Kobura.Game.Player;
using Kobura.Stage.People;
using Kobura.Stage.Saves;

namespace Kobura.Game.Poses;

/// <summary>Lets a student stand for a picture just as the player wants, until they are let go; then they go on with their day.</summary>
public sealed class PhotoModel : Component
{
    /// <summary>Sizes compared with the student's own.</summary>
    public const float Smallest = 0.3f, Largest = 1.6f;

    /// <summary>The pace below which a student counts as standing.</summary>
    private const float Standing = 0.1f;

    /// <summary>Metres to the next person.</summary>
    private const float BesideMetres = 0.85f;

    private static readonly Engagement Models = new("models", Bars.Walking | Bars.Posture, Bars.Walking | Bars.Posture | Bars.Talking);

    private static readonly SaveSlots<PhotoRole> Roles = new("photo-models");

    private Vector3 _size;

    /// <summary>The last movement that the player chose for them; empty for none.</summary>
    public string Movement { get; private set; } = "";

    /// <summary>Number of the last pose of the online library that they took; 0 for none.</summary>
    public long PoseId { get; private set; }

    public bool IsOn => Engagements.Of(Object).Does(Models);

    /// <summary>Whether the player has let them go since, and no other player has taken them away.</summary>
    internal bool IsLetGo { get; private set; }

    /// <summary>Keeps the body as it is at this moment.</summary>
    public bool IsStill
    {
        get => Editor.IsStill;
        set
        {
            if (value)
            {
                Editor.Freeze();
            }
            else
            {
                Editor.Release();
            }
        }
    }

    /// <summary>What the player had them do last, also in another map or before the game was closed; null for nothing yet.</summary>
    public PhotoRole? Last => Roles.Load(Object.Name) is { IsWhole: true } role ? role : null;

    /// <summary>Whether they have stopped what they did and stand as the player wants.</summary>
    public bool IsReady { get; private set; }

    /// <summary>Compared with how large they are otherwise.</summary>
    public float Size
    {
        get => IsReady ? Transform.LocalScale.X / _size.X : 1f;
        set => Transform.LocalScale = _size * Math.Clamp(value, Smallest, Largest);
    }

    private PoseEditor Editor => Object.GetOrAdd<PoseEditor>();

    private Animator Animator => Object.Get<Animator>()!;

    /// <summary>They stop what they do; false if that can't be.</summary>
    public bool Begin()
    {
        IsLetGo = false;
        return IsOn || Object.Get<Mind>()?.Ask(Models, Stand()) == true;
    }

    public void LetGo()
    {
        IsLetGo = true;
        Engagements.Of(Object).End(Models);
    }

    /// <summary>Makes a movement again and again.</summary>
    public void Play(string movement)
    {
        IsStill = false;
        (Movement, PoseId) = (movement, 0);
        Animator.Play(movement);
        Remember(new PhotoRole { AnimationKey = movement });
    }

    /// <summary>Stands as usual, and stays.</summary>
    public void Rest()
    {
        IsStill = false;
        (Movement, PoseId) = ("", 0);
        Animator.Play(PersonController.Moving, blend: 0.4f);
    }

    /// <param name="pose">A whole one.</param>
    /// <param name="id">Its number in the online library.</param>
    public void Take(KeptPose pose, long id = 0)
    {
        (Movement, PoseId) = ("", id);
        pose.Show(Editor);
        Remember(new PhotoRole { CustomPoseId = id, Pose = pose });
    }

    /// <summary>As <see cref="Last"/> tells.</summary>
    public void Take(PhotoRole role)
    {
        if (role.Pose is { } pose)
        {
            Take(pose, role.CustomPoseId);
        }
        else
        {
            Play(role.AnimationKey);
        }
    }

    public void Turn(float degrees) => Transform.LocalRotation *= Angles.ToRotation(0f, degrees, 0f);

    public void Step(float metres) => Transform.Position += Transform.Forward * metres;

    /// <summary>False at the largest and the smallest size.</summary>
    public bool Grow(float by)
    {
        float now = Transform.LocalScale.X / _size.X, then = Math.Clamp(now + by, Smallest, Largest);
        Transform.LocalScale = _size * then;
        return MathF.Abs(then - now) > 0.001f;
    }

    /// <summary>Comes to the left of a place in the view, beside others who pose there, and looks into it.</summary>
    public void Come(Vector3 place, Transform view)
    {
        var left = Vector3.Normalize(view.Right with { Y = 0f }) * -BesideMetres;
        do
        {
            place += left;
        }
        while (World.All<PhotoModel>().Any(m => m != this && m.IsOn && Vector3.Distance(m.Transform.Position, place) < BesideMetres * 0.7f));
        Transform.Position = place;
        LookAt(Transform, view.Position);
    }

    /// <summary>Both turn to each other.</summary>
    public void Face(Transform other)
    {
        LookAt(Transform, other.Position);
        LookAt(other, Transform.Position);
    }

    protected override void OnLateFrame(float seconds)
    {
        if (!IsReady)
        {
            return;
        }

        foreach (PhotoModel other in World.Live<PhotoModel>())
        {
            if (other != this && other.IsReady)
            {
                GiveWay(other.Object);
            }
        }

        if (Avatar.Own(World) is { } player)
        {
            GiveWay(player.Object);
        }
    }

    /// <summary>Keeps the bodies apart, and faces away from hips.</summary>
    private void GiveWay(SceneObject other) => StandsBeside.GiveWay(Object, Object.Get<Skeleton>()!, other, StandsBeside.ArmInArm);

    private static void LookAt(Transform who, Vector3 at)
    {
        var way = (at - who.Position) with { Y = 0f };
        if (way.LengthSquared() > 0.001f)
        {
            who.Rotation = Angles.Look(way);
        }
    }

    private void Remember(PhotoRole role) => Roles.Keep(Object.Name, role);

    private IEnumerable<Wait> Stand()
    {
        _size = Transform.LocalScale;
        yield return Wait.Until(() => Animator.GetFloat(PaceMeter.Pace) < Standing);
        IsReady = true;
        try
        {
            while (true)
            {
                // What plays once begins anew, so that there is time to catch the moment.
                if (Movement.Length > 0 && Animator is { Enabled: true } && Animator.StateName() == PersonController.Moving)
                {
                    Animator.Play(Movement);
                }

                yield return Wait.Frame;
            }
        }
        finally
        {
            IsReady = false;
            if (!Object.IsDestroyed)
            {
                Editor.Release();
                Transform.LocalScale = _size;
                Animator.Play(PersonController.Moving, blend: 0.4f);
                ComeBack();
            }
        }
    }

    /// <summary>They don't walk back from a roof, or from where a loaded scene put them.</summary>
    private void ComeBack()
    {
        if (World.Get<Navigation>() is { IsReady: true } ground && !ground.NearestPoint(Transform.Position, out _) && Avatar.Own(World) is { } player)
        {
            Transform.Position = Acts.FreeSpot(World, player.Transform.Position, BesideMetres * 4f);
        }
    }
}

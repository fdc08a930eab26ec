using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;
using Kobura.Stage.Things;

namespace Kobura.Game.Interactions;

/// <summary>An invisible player sees their own avatar as a walking bush.</summary>
public sealed class Disguise : Component
{
    private const float AnimalScale = 1.6f, BushScale = 0.8f;
    private const string Bush = "props/bush-leaves";
    private SceneObject? _standIn;
    private float _left;

    public bool IsUnseen { get; private set; }

    private bool IsOn => _standIn is not null || IsUnseen;

    private bool IsUnseenOther => IsUnseen && Object.Get<Avatar>() is { IsOwn: false };

    public static bool HidesAsAnimal(SceneObject who) => who.Get<Disguise>() is { IsUnseen: false, IsOn: true };

    public static bool IsInvisible(SceneObject who) => who.Get<Disguise>() is { IsUnseen: true } || who.Get<Hiding>() is not null;

    public static void AsAnimal(SceneObject who, string template, float seconds = float.PositiveInfinity) =>
        who.GetOrAdd<Disguise>().Begin(template, AnimalScale, seconds);

    public static void Unseen(SceneObject who)
    {
        bool isOwn = Avatar.Own(GameState.World)?.Object == who;
        var disguise = who.GetOrAdd<Disguise>();
        disguise.Begin(isOwn ? Bush : "", BushScale, float.PositiveInfinity);
        disguise.IsUnseen = true;
    }

    public static void End(SceneObject who) => who.Get<Disguise>()?.Leave();

    internal void Call()
    {
        if (_standIn?.Get<Animal>() is { } animal)
        {
            string key = _standIn.Name.Replace("(Clone)", "", StringComparison.Ordinal);
            animal.Do("greet");
            if (ActionOption.Groups("animals").SelectMany(static g => ActionOption.Read("animals", g)).FirstOrDefault(o => o.Key == key) is { } kind)
            {
                AudioManagerArchive.Instance.PlayAt(kind.More[0], Transform.Position);
            }
        }
    }

    protected override void OnLateFrame(float seconds)
    {
        if (!IsOn)
        {
            return;
        }

        _left -= seconds;
        if (_left <= 0f)
        {
            Leave();
            return;
        }

        if (_standIn?.Get<Animal>() is { HasBody: false })
        {
            return;
        }

        if (IsUnseenOther)
        {
            // Shots, balls and horses pass through an invisible body. New clothes make it solid again, so this is repeated in each frame.
            Visibility.ShowAll(Object, shows: false);
            Object.Get<CharacterBody>()?.IsPassable = true;
            return;
        }

        // Hair, clothes and things in the hands can be replaced in any frame.
        foreach (var part in Object.AllBelow<MeshRenderer>())
        {
            part.Enabled = IsPartOfStandIn(part.Object);
        }
    }

    private void Begin(string template, float size, float seconds)
    {
        Leave();
        _left = seconds;
        if (template.Length > 0)
        {
            _standIn = World.Spawn(template);
            _standIn.Transform.SetParent(Transform, keepWorld: false);
            _standIn.Transform.LocalScale *= size;
        }
    }

    private void Leave()
    {
        if (IsOn)
        {
            if (IsUnseenOther)
            {
                Object.Get<CharacterBody>()?.IsPassable = false;
            }

            _standIn?.Destroy();
            (_standIn, IsUnseen) = (null, false);
            Visibility.ShowAll(Object, shows: true);
        }
    }

    private bool IsPartOfStandIn(SceneObject part)
    {
        var it = part;
        while (it is not null && it != _standIn)
        {
            it = it.Parent;
        }

        return it is not null;
    }
}

/*
 * Handles animal shapes from both sides: the player's own morphing, and spells cast on or received
 * from others. Bewitch casts, and Hit then sends a Witch deed to a player or changes another
 * person directly. On the target's side BeWitched decides, and its Recover routine turns the
 * player back. A BeAnimal deed carries each change of the player's own shape, with an empty name
 * for the human one. _recovers tells a shape forced by a spell from one the player chose.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Economy;
using Kobura.Game.Multiplayer;
using Kobura.Game.Player;
using Kobura.Protocol.Texts;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;
using Kobura.Stage.People;
using Kobura.Stage.Saves;

namespace Kobura.Game.Interactions;

/// <summary>Turns the player into an animal until they turn back, and other people for a while.</summary>
[PartOf(Home.OwnAvatar)]
public sealed class Witching : AvatarPart, IInHands
{
    public const float ReachMetres = 8f;

    private const float CastSeconds = 3.8f, AnimalSeconds = 25f;

    private const float SpellHeightMetres = 0.8f, SpellRadiusMetres = 0.35f;

    private const double ArrivalSafetySeconds = 10;

    private static readonly (string, string)[] AnimalKeys = [("Strike", "Call"), ("MenuDROP", "Be yourself again")];

    /// <summary>
    /// The first row of the table is skipped, and the first column holds the names.
    /// </summary>
    private static readonly Lazy<string[]> Pets = new(static () => [.. TextTable.Read("pets").Rows.Skip(1).Select(static row => row[0])]);

    /// <summary>
    /// Set only by BeWitched; a shape the player chose has no timer here.
    /// </summary>
    private Routine? _recovers;
    private double _arrivedAt;

    /// <summary>
    /// Rank 0 while human, 30 as an animal.
    /// </summary>
    int IInHands.Rank => Disguise.HidesAsAnimal(Object) ? 30 : 0;

    IReadOnlyList<(string Action, string Text)> IInHands.Keys => AnimalKeys;

    void IInHands.Use() => World.Do(new AnimalCall());

    void IInHands.PutDown() => TurnBack();

    /// <summary>
    /// Does nothing for somebody who is an animal already or for an unknown template, so a second
    /// spell doesn't lengthen the first.
    /// </summary>
    internal static void TurnIntoAnimal(SceneObject who, string pet)
    {
        string template = "pets/" + pet;
        if (!Disguise.HidesAsAnimal(who) && who.World.Catalogue.HasTemplate(template))
        {
            ResourceContainer.Instance.Make("AISplatterItem", "getStarSplatter", who.Transform.Position);
            AudioManagerArchive.Instance.PlayAt("MAGIC_SHORT", who.Transform.Position);
            Disguise.AsAnimal(who, template, AnimalSeconds);
        }
    }

    /// <summary>
    /// Runs in the target's own game, called by the Witch deed. Unknown animals and forbidden
    /// pranks end it without a message.
    /// </summary>
    internal void BeWitched(Avatar by, string pet)
    {
        if (Prank.IsForbidden(by.Object) || !World.Catalogue.HasTemplate("pets/" + pet))
        {
            return;
        }

        // One reason is enough: arrival less than 10 seconds ago, newcomer protection, a respite,
        // or a shield or scepter against magic.
        if (World.Time.Now < _arrivedAt + ArrivalSafetySeconds || AllStaticMemberVariable.noobProtection || Object.Get<Respite>()!.IsOn
            || Object.Get<Protection>()?.KeepsOff(Immune.Magic) == true)
        {
            Tell("Protected!");
            World.Do(new BeSpared(AllStaticMemberVariable.noobProtection));
            if (AllStaticMemberVariable.noobProtection)
            {
                World.Interface.Notice("As long as you are new here, nobody's magic does anything to you");
            }
        }
        else if (!Disguise.HidesAsAnimal(Object))
        {
            // Stealth must end first; its timer would otherwise run on under the animal shape.
            Object.Get<Unseen>()?.EndEarly();
            World.Do(new BeAnimal(pet));
            Tell($"\"{by.Name}\" has turned you into an animal");
            _recovers?.Stop();
            _recovers = StartRoutine(Recover());
        }

        // The respite begins only after the player is human again, so the next spell can't follow
        // at once.
        IEnumerable<Wait> Recover()
        {
            yield return Wait.Seconds(AnimalSeconds);
            World.Do(new BeAnimal(""));
            Object.Get<Respite>()!.Begin();
        }
    }

    /// <summary>
    /// Starts the 10 seconds in which BeWitched spares the player.
    /// </summary>
    protected override void OnStart() => _arrivedAt = World.Time.Now;

    [MenuRows("PLAYER", Order = 7)]
    private IReadOnlyList<ActionRow> Rows(SceneObject who) =>
        Disguise.HidesAsAnimal(who) || HasNoChoice ? [] : [new("Turn into an animal", () => Bewitch(() => who), "magic")];

    [MenuRows("SKILL", "V1", Custom = Customs.Magic)]
    private IReadOnlyList<ActionRow> Rows() =>
    [
        Disguise.HidesAsAnimal(Object) ? new("Be yourself again", TurnBack, "person")
            : HasNoChoice ? new("Be an animal", () => TurnInto(AnyPet()), "paw")
            : ActionRow.To("Be an animal", Animals, "paw"),
        HasNoChoice
            ? new("Bewitch who is ahead", () => Bewitch(WhoIsAhead), "magic", Skill.Witching.IsOwned ? "" : "a skill to buy")
            : ActionRow.To("Bewitch somebody", People, "magic"),
    ];

    /// <summary>In edition KX, spells hit whoever is ahead, and the player becomes a random animal.</summary>
    private static bool HasNoChoice => !AllStaticMemberVariable.NOT_KX;

    /// <summary>
    /// Casts a sphere along the camera's level direction from 0.8 m above the avatar's position. If
    /// the thing it hits doesn't belong to a Person, the result is null and Hit reports no target.
    /// </summary>
    private SceneObject? WhoIsAhead()
    {
        var way = UIOptions.Instance.mainCamera1!.Transform.Forward with { Y = 0f };
        return World.Get<PhysicsWorld>().SphereCast(Transform.Position + (Transform.Up * SpellHeightMetres), SpellRadiusMetres, way, out var hit, ReachMetres)
            ? hit.Object.GetAbove<Person>()?.Object
            : null;
    }

    private string AnyPet() => Pets.Value[World.Random.Next(Pets.Value.Length)];

    private IReadOnlyList<ActionRow> Animals() => [.. ActionOption.Groups("animals").Select(Kind)];

    /// <summary>
    /// An animal with a single coat becomes a direct row; several coats open a list of their own.
    /// </summary>
    private ActionRow Kind(string animal)
    {
        var coats = ActionOption.Read("animals", animal).Select(c => new ActionRow(c.Text, () => TurnInto(c.Key), "paw")).ToArray();
        return coats.Length == 1 ? coats[0] : ActionRow.To(animal, () => coats, "paw");
    }

    /// <summary>
    /// Lists people nearer than 8 m, nearest first, without the player and those who are animals
    /// already.
    /// </summary>
    private IReadOnlyList<ActionRow> People() =>
    [
        .. World.Live<Person>().Select(static p => p.Object)
            .Where(o => o != Object && Distance(o) < ReachMetres && !Disguise.HidesAsAnimal(o))
            .OrderBy(Distance)
            .Select(o => new ActionRow(NameOf(o), () => Bewitch(() => o), "person", $"{Distance(o):0} m") { Verbatim = true }),
    ];

    private static string NameOf(SceneObject who) => who.Get<Avatar>()?.Name ?? who.Name;

    private float Distance(SceneObject other) => Vector3.Distance(other.Transform.Position, Transform.Position);

    private void TurnInto(string pet)
    {
        ActionMenu.Instance.CloseList();
        if (IsPauseRunning(nameof(TurnInto)))
        {
            Tell("Cooldown Morph");
            return;
        }

        if (Object.Get<Disguise>() is { IsUnseen: true })
        {
            Tell("You can't morph while using Stealth", MotionTextManager.DoColor.Orange);
            return;
        }

        // Creates the animal's model in advance.
        World.Spawn("pets/" + pet).Destroy();
        Object.Get<Casting>()?.Begin(CastSeconds, () =>
        {
            // The pause starts when the casting is complete, so a casting that doesn't get this
            // far costs none.
            StartPause(7f, "Morph is ready", what: nameof(TurnInto));
            World.Do(new BeAnimal(pet));
            AudioManagerArchive.Instance.PlayAt("MAGIC_BOOM", Transform.Position);
            Tell("You have morphed");
        });
    }

    private void TurnBack()
    {
        // A running timer means that a spell caused the shape. Turning back early then earns the
        // same respite as waiting; a shape of one's own choice earns none.
        if (_recovers is { IsDone: false })
        {
            Object.Get<Respite>()!.Begin();
        }

        // A timer left running would later undo a shape the player has chosen in the meantime.
        _recovers?.Stop();
        ActionMenu.Instance.CloseList();
        World.Do(new BeAnimal(""));
        Tell("Transformed back into Human");
    }

    /// <summary>
    /// The target is a function because it is asked only after the 3.8 seconds of casting.
    /// WhoIsAhead thus finds whoever is ahead at that moment, not at the click.
    /// </summary>
    private void Bewitch(Func<SceneObject?> target)
    {
        ActionMenu.Instance.CloseList();
        if (!Skill.Witching.IsOwned)
        {
            Tell("Unlock Kobura's Magic: start menu, Skills", MotionTextManager.DoColor.Orange);
        }
        else if (Disguise.HidesAsAnimal(Object))
        {
            Tell("You can't use magic while morphed");
        }
        else if (IsPauseRunning(nameof(Bewitch)))
        {
            Tell("Cooldown Magic");
        }
        else
        {
            Object.Get<Casting>()?.Begin(CastSeconds, () => Hit(target()));
        }
    }

    private void Hit(SceneObject? who)
    {
        // Checked again because the target may have left, moved away or changed during the
        // casting. Returning here starts no pause.
        if (who is null || who.IsDestroyed || Distance(who) > ReachMetres || Disguise.HidesAsAnimal(who))
        {
            Tell("MAGIC! No target", MotionTextManager.DoColor.Green);
            return;
        }

        StartPause(32f, "Magic is ready", what: nameof(Bewitch));
        string pet = AnyPet();
        AudioManagerArchive.Instance.PlayAt("MAGIC_BOOM", who.Transform.Position);
        AudioManagerArchive.Instance.PlayAt("MAGIC_LAUGH", Transform.Position);
        // A player's own game must agree, so a deed goes out. Anybody else is changed right here.
        if (who.Get<Avatar>() is { } avatar)
        {
            World.Do(new Witch(avatar.PlayerNumber, pet));
        }
        else
        {
            Tell($"You have witched \"{NameOf(who)}\"", MotionTextManager.DoColor.Green);
            TurnIntoAnimal(who, pet);
        }
    }
}

using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Customization.People;
using Kobura.Game.Economy;
using Kobura.Game.Foundation;
using Kobura.Game.Interface;
using Kobura.Game.Multiplayer;
using Kobura.Game.Player;
using Kobura.Game.Resources.Registry;
using Kobura.Protocol.Texts;

namespace Kobura.Game.Interactions;

/// <summary>Turns the player into an animal until they turn back, and others for a while.</summary>
[PartOf(Home.OwnAvatar)]
public sealed class Witching : AvatarPart
{
    /// <summary>Metres from which somebody can be witched.</summary>
    public const float Reach = 8f;

    private const float CastTime = 3.8f, Lasts = 25f;

    // Seconds for which nobody can witch who has just come.
    private const double Arriving = 10;

    private static readonly (string, string)[] Voice = [("Strike", "Call")];

    [Listed]
    private static readonly KeyHints Hints = new(static avatar => Disguise.HidesAsAnimal(avatar) ? Voice : null);

    private static readonly Lazy<string[]> Pets = new(static () => [.. TextTable.Read("pets").Rows.Skip(1).Select(static row => row[0])]);

    private Routine? _recovers;
    private double _came;

    /// <summary>A student is an animal for a while.</summary>
    internal static void Change(SceneObject who, string pet)
    {
        string template = "pets/" + pet;
        if (!Disguise.HidesAsAnimal(who) && who.World.Catalogue.HasTemplate(template))
        {
            ResourceContainer.Instance.Make("AISplatterItem", "getStarSplatter", who.Transform.Position);
            AudioManagerArchive.Instance.PlayAt("MAGIC_SHORT", who.Transform.Position);
            Disguise.AsAnimal(who, template, Lasts);
        }
    }

    /// <summary>Another player's spell: it lasts a while, unless something keeps it off.</summary>
    internal void BeWitched(Avatar by, string pet)
    {
        if (Prank.IsUnwelcome(by.Object))
        {
            return;
        }

        if (World.Time.Now < _came + Arriving || AllStaticMemberVariable.noobProtection || Object.Get<Protection>()?.KeepsOff(Immune.Magic) == true)
        {
            Tell("Protected!");
            World.Do(new BeSpared());
        }
        else if (!Disguise.HidesAsAnimal(Object) && World.Do(new BeAnimal(pet)))
        {
            Tell($"\"{by.Name}\" has turned you into an animal");
            _recovers?.Stop();
            _recovers = StartRoutine(Recover());
        }

        IEnumerable<Wait> Recover()
        {
            yield return Wait.Seconds(Lasts);
            World.Do(new BeAnimal(""));
        }
    }

    protected override void OnStart() => _came = World.Time.Now;

    /// <summary>Magic among what one can do with a player nearby.</summary>
    [MenuRows("PLAYER", Order = 7)]
    private IReadOnlyList<ActionRow> Rows(SceneObject who) =>
        Disguise.HidesAsAnimal(who) ? [] : [Skill.Witching.IsOwned ? new("Turn into an animal", () => Bewitch(who), "magic") : new("Turn into an animal", static () => { }, "magic", "a skill to buy")];

    [MenuRows("SKILL", "V1", OutsideParties = true)]
    private IReadOnlyList<ActionRow> Rows() =>
    [
        Disguise.HidesAsAnimal(Object) ? new("Be yourself again", TurnBack, "person") : ActionRow.To("Be an animal", Animals, "paw"),
        Skill.Witching.IsOwned ? ActionRow.To("Witch somebody", People, "magic") : new("Witch somebody", static () => { }, "magic", "a skill to buy"),
    ];

    private IReadOnlyList<ActionRow> Animals() => [.. ActionOption.Groups("animals").Select(Kind)];

    private ActionRow Kind(string animal)
    {
        var coats = ActionOption.Read("animals", animal).Select(c => new ActionRow(c.Text, () => TurnInto(c.Key), "paw")).ToArray();
        return coats.Length == 1 ? coats[0] : ActionRow.To(animal, () => coats, "paw");
    }

    private IReadOnlyList<ActionRow> People() =>
    [
        .. World.Live<Person>().Select(static p => p.Object).Where(o => o != Object && Distance(o) < Reach && !Disguise.HidesAsAnimal(o)).OrderBy(Distance)
            .Select(o => new ActionRow(o.Name, () => Bewitch(o), "person", $"{Distance(o):0} m") { Verbatim = true }),
    ];

    private float Distance(SceneObject other) => Vector3.Distance(other.Transform.Position, Transform.Position);

    private void TurnInto(string pet)
    {
        ActionMenu.Instance.CloseList();
        if (IsResting(nameof(TurnInto)))
        {
            Tell("You need a moment before you can change again");
            return;
        }

        // Its body gets made meanwhile.
        World.Spawn("pets/" + pet).Destroy();
        Object.Get<Casting>()?.Begin(CastTime, () =>
        {
            Rest(7f, "You can change again", what: nameof(TurnInto));
            World.Do(new BeAnimal(pet));
        });
    }

    private void TurnBack()
    {
        _recovers?.Stop();
        ActionMenu.Instance.CloseList();
        World.Do(new BeAnimal(""));
    }

    private void Bewitch(SceneObject who)
    {
        ActionMenu.Instance.CloseList();
        if (Disguise.HidesAsAnimal(Object))
        {
            Tell("Animals can't cast spells");
        }
        else if (IsResting(nameof(Bewitch)))
        {
            Tell("Your magic needs a moment");
        }
        else
        {
            Object.Get<Casting>()?.Begin(CastTime, () => Hit(who));
        }
    }

    /// <summary>Whoever has gone too far meanwhile is missed, and the magic is ready at once.</summary>
    private void Hit(SceneObject who)
    {
        if (who.IsDestroyed || Distance(who) > Reach || Disguise.HidesAsAnimal(who))
        {
            Tell("The spell met nobody");
            return;
        }

        Rest(32f, "Your magic is ready again", what: nameof(Bewitch));
        string pet = Pets.Value[World.Random.Next(Pets.Value.Length)];
        if (who.Get<Avatar>() is { } avatar)
        {
            World.Do(new Witch(avatar.Player, pet));
        }
        else
        {
            Change(who, pet);
        }
    }
}

/*
 * Plays what people do with a thing in the right hand: using supplies, clearing litter and
 * throwing things away. The methods that return waits are iterators, so nothing happens until a
 * routine runs them. Begin runs such steps for a player as an engagement, which stops them when it
 * ends. Use and Clear spawn things through Hold, and their finally blocks remove these and free
 * the arms even if the iterator is disposed early.
 */
using System.Collections.Immutable;
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Customization;
using Kobura.Game.Multiplayer;
using Kobura.Game.Player;
using Kobura.Stage.Audio;
using Kobura.Stage.People;

namespace Kobura.Game.Npc;

/// <summary>Actions of students and players with a thing in the right hand.</summary>
public static class Handling
{
    private const float ReachSeconds = 1.2f;

    private const float UseSeconds = 4f;

    private const float RemainsSeconds = 3f;

    private const string SpongeTemplate = "Sponge";

    /// <summary>Other players' games receive only the index of a thing in this list.</summary>
    public static readonly ImmutableArray<string> HeldTemplates =
    [
        "Generic Items/DRINKING_BOTTLE", "Generic Items/DRINKING_BOTTLE_EMPTY", "Generic Items/FOOD_BURGER", "Generic Items/FOOD_BURGER_EMPTY",
        "Generic Items/GENERIC_MANGA", "Generic Items/SYRINGE_MEDICINE", "Generic Items/NPC_PHONE", SpongeTemplate,
        HandTools.Broom, HandTools.Spade, HandTools.Pencil, HandTools.Cactus, "Generic Items/SELFIE_PHONE", HandTools.Bun,
    ];

    private static readonly Engagement HandUse = new("uses a thing", Bars.Hand, Bars.Hand);

    /// <summary>
    /// Unlike HandUse, this one also covers walking, for actions that need the player to stay in
    /// place.
    /// </summary>
    private static readonly Engagement StandingHandUse = new("stands at a thing", Bars.Hand | Bars.Walking, Bars.Hand | Bars.Walking) { EndButton = "CANCEL" };

    public static bool IsOwnHandBusy => Engagements.Own is { } own && (own.Does(HandUse) || own.Does(StandingHandUse));

    /// <summary>The action ends early when another activity needs the hand.</summary>
    public static void Begin(SceneObject player, IEnumerable<Wait> steps, bool stands = false)
    {
        var kind = stands ? StandingHandUse : HandUse;
        var body = player.Get<ThirdPersonCharacter>()!;
        // Shared by the two callbacks below: Begins stores the routine here, and Ends stops it. It
        // stays null until the engagement begins.
        Routine? doing = null;
        Engagements.Of(player).Begin(kind with { Begins = () => doing = body.StartRoutine(Do()), Ends = () => doing?.Stop() });

        IEnumerable<Wait> Do()
        {
            yield return Wait.Run(steps);
            // Steps that finish by themselves must end the engagement here, or the hand would
            // still count as busy.
            Engagements.Of(player).End(kind);
        }
    }

    /// <summary>
    /// Null means that the movement needs nothing in the hand.
    /// </summary>
    public static string? TemplateFor(string movement) => movement switch
    {
        "read" or "lie-read" or "pose-book" => "Generic Items/GENERIC_MANGA",
        "eat" => "Generic Items/FOOD_BURGER",
        "drink" or "medicine" => "Generic Items/DRINKING_BOTTLE",
        "phone" or "photo" or "text" => "Generic Items/NPC_PHONE",
        "selfie" => "Generic Items/SELFIE_PHONE",
        "sweep" => HandTools.Broom,
        "dig" => HandTools.Spade,
        "write" => HandTools.Pencil,
        "wipe" or "scrub" => SpongeTemplate,
        _ => null,
    };

    public static IEnumerable<Wait> Use(SceneObject who, GoodsKind goods)
    {
        var animator = who.Get<Animator>()!;
        animator.Play("take", PersonController.ArmsLayer, blend: 0.3f);
        yield return Wait.Seconds(ReachSeconds);
        // The thing appears only after the reaching movement. It is null for somebody without a
        // right hand, and the movements then play without it.
        var thing = Hold(who, goods.HeldTemplate);
        AudioManagerArchive.Instance.PlayAt("audioPickUpObject", who.Transform.Position);
        try
        {
            // Starts the movement afresh every 2 seconds. With UseSeconds at 4 the loop runs for t
            // = 0 and t = 2, so it plays twice.
            for (float t = 0f; t < UseSeconds; t += 2f)
            {
                animator.Play(goods.Movement, PersonController.ArmsLayer, blend: 0.3f);
                yield return Wait.Seconds(2f);
            }
        }
        finally
        {
            thing?.Destroy();
            animator.Play(PersonController.FreeArmsState, PersonController.ArmsLayer, blend: 0.4f);
        }
    }

    public static IEnumerable<Wait> Enjoy(SceneObject player, GoodsKind goods)
    {
        // The effect waits for the whole use, so somebody who is interrupted gets neither the
        // effect nor the remains.
        yield return Wait.Run(Use(player, goods));
        goods.PlayerEffect?.Invoke(player);
        // Burgers and drinks leave something to hold for three seconds. Plasters have no remains,
        // and a manga's remains are the same template that was just in the hand, so neither is
        // shown again.
        if (goods.RemainsTemplate.Length > 0 && goods.RemainsTemplate != goods.HeldTemplate)
        {
            var empty = Hold(player, goods.RemainsTemplate);
            try
            {
                yield return Wait.Seconds(RemainsSeconds);
            }
            finally
            {
                empty?.Destroy();
            }
        }
    }

    public static IEnumerable<Wait> Clear(SceneObject who, Litter litter) => Clear(who, litter.Transform.Position, litter.IsSpilled, new ClearLitter(litter.Id));

    /// <summary>
    /// Wiping kneels with a sponge for 4 seconds; picking up takes 1.2 seconds and no sponge. The
    /// caller chooses the deed, so this also serves places that aren't litter.
    /// </summary>
    public static IEnumerable<Wait> Clear(SceneObject who, Vector3 place, bool wipes, RoomDeed done)
    {
        var animator = who.Get<Animator>()!;
        who.Get<ThirdPersonCharacter>()!.TurnTo(place);
        var sponge = wipes ? Hold(who, SpongeTemplate) : null;
        try
        {
            animator.Play(wipes ? "sit-kneel" : "pick-up", blend: 0.3f);
            if (wipes)
            {
                animator.Play("wipe", PersonController.ArmsLayer, blend: 0.4f);
            }

            yield return Wait.Seconds(wipes ? UseSeconds : ReachSeconds);
            AudioManagerArchive.Instance.PlayAt(wipes ? "audioCleaningSound" : "audioPickUpObject", who.Transform.Position);
            // The deed comes after the wait, so clearing that is broken off earlier leaves the
            // litter where it is.
            who.World.Do(done);
        }
        finally
        {
            sponge?.Destroy();
            animator.Play(PersonController.FreeArmsState, PersonController.ArmsLayer, blend: 0.3f);
            // The kneeling or picking up was played without a layer, apart from the arms, so it
            // needs its own return to the moving state.
            animator.Play(PersonController.MovingState, blend: 0.4f);
        }
    }

    /// <summary>Shows only the movement. The caller removes the thing from the hand.</summary>
    public static IEnumerable<Wait> ThrowAway(SceneObject who, SceneObject bin)
    {
        var animator = who.Get<Animator>()!;
        who.Get<ThirdPersonCharacter>()!.TurnTo(bin.Transform.Position);
        animator.Play("throw-away", PersonController.ArmsLayer, blend: 0.3f);
        yield return Wait.Seconds(ReachSeconds);
        AudioManagerArchive.Instance.PlayAt("audioPickUpObject", bin.Transform.Position);
        animator.Play(PersonController.FreeArmsState, PersonController.ArmsLayer, blend: 0.4f);
    }

    /// <summary>Things and tools in the hand are made from templates, which adds "(Clone)" to their names.</summary>
    public static bool IsRightHandFree(SceneObject who) =>
        who.Get<Skeleton>()?["RightHand"] is { } hand && !hand.Children.Any(static c => !c.Object.IsDestroyed && c.Name.EndsWith("(Clone)", StringComparison.Ordinal));

    /// <summary>
    /// The caller owns the returned thing and must destroy it. Null means that there is no skeleton
    /// or no right hand, so callers use the result with a null check.
    /// </summary>
    public static SceneObject? Hold(SceneObject who, string template)
    {
        if (who.Get<Skeleton>()?["RightHand"] is not { } hand)
        {
            return null;
        }

        var thing = who.World.Spawn(template, parent: hand);
        // Set after spawning under the hand, so the offset is relative to the hand and the thing
        // moves with it.
        thing.Transform.LocalPosition = ThirdPersonCharacter.HandToThing - (Vector3.UnitY * 0.04f);
        who.Get<SmallThing>()?.SetHeld(thing, template);
        return thing;
    }
}

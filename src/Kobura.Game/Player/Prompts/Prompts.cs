/*
 * Declares prompts for students, notes, key items, doors, seats, carts and things to carry or
 * take. A label function returns an empty text whenever its action makes no sense at the moment,
 * and that is what hides the prompt, so each condition for an action belongs in its label. The
 * conditions are read anew on each call from the player's character, the avatar and the running
 * game. PromptSearch weighs the numbers given here; where none are given, the defaults of Prompt
 * hold, such as a range of 2 m.
 */
using Kobura.Engine;
using Kobura.Game.Combat;
using Kobura.Game.Interactions;
using Kobura.Game.Minigames;
using Kobura.Game.Npc;
using Kobura.Game.Places;
using Kobura.Game.Rides;
using Kobura.Game.Story;
using Kobura.Stage;
using Kobura.Stage.Models;
using static Kobura.Stage.AllStaticMemberVariable;

namespace Kobura.Game.Player;

/// <summary>The most common actions with the things of a map. Other parts of the game add their own.</summary>
public static class Prompts
{
    /// <summary>
    /// Prompts for the same tag may exist side by side, as PromptSearch gathers each pair of prompt
    /// and thing by itself.
    /// </summary>
    [Listed]
    private static readonly Prompt[] UsualPrompts =
    [
        new(Tag.RESPAWN, static (r, girl) => r.LabelOfGirl(girl), static (r, girl) => r.AddressGirl(girl))
        {
            // Also the limit for ordinary students in PromptSearch; only the quest's person is
            // added from farther away.
            RangeMetres = 3.5f,
            MiddleHeightMetres = 1.1f,
            CostBonus = 0.3f,
            NeedsSameRoom = true,
            SecondLine = static girl => IdentityCard.NameWithRole(girl),
        },
        new(Tag.INFORMATION_ITEM, static (_, item) => HasJustTalked ? "" : QuestPapers.IsNote(item) ? "Read the note" : "Look", static (r, item) => r.Investigate(item))
        {
            RangeMetres = 3.5f, MiddleHeightMetres = 0.25f, CostBonus = 0.25f, NeedsSameRoom = true,
        },
        new(Tag.KEY_ITEM, static (_, item) =>
            KeyItemManager.Instance.getCorrectInformation(item.Name), static (_, item) => KeyItemManager.Instance.doCorrectAction(item, item.Name))
        {
            RangeMetres = 2.5f,
            MiddleHeightMetres = 0.25f,
            CostBonus = 0.8f,
            NeedsSameRoom = true,
            HasAction = static item => KeyItemManager.Instance.IsUsable(item.Name),
        },
        // A door that has opened by itself has no prompt, since the key would only slam it.
        new(Tag.TOGGLE_DOOR, static (_, door) => door.Get<Door>() is { IsOpen: true } it
            ? it.IsHeldOpen ? "Close" : ""
            : "Open", static (_, door) => door.Get<Door>()?.Toggle())
        {
            RangeMetres = 3f, MiddleHeightMetres = 1.2f, NeedsSameRoom = true,
        },
        new(Tag.SCHOOL_CHAIR, static (_, chair) => chair.Get<Seat>() is { IsFree: true } seat && !AreHandsBusy && !IsInPartyGame && !HasJustTalked
            && Avatar.Own(chair.World)?.Object is { } own && !Sitter.IsPlaceTaken(seat, own)
            ? LabelOfSeat(chair)
            : "", static (_, chair) => SittingColliderLogic.Instance.activateSittingLogic(chair.Transform))
        {
            // Seats of a waiting shuttle get 1.2 m more in PromptSearch.Gather, so they are
            // offered up to 3 m away.
            RangeMetres = 1.8f, MiddleHeightMetres = 0.1f, NeedsSameRoom = true,
        },
        new(
            Tag.PORTABLE_ITEM,
            static (_, thing) => AreHandsBusy || IsInPartyGame || thing.Get<Missile>() is not null || thing.Get<Loose>() is { IsCarried: true } ? "" : "Carry",
            static (_, thing) => UIOptions.Instance.thirdPersonCharacter?.pickUpItem(thing.Transform)),
        new(Tag.SHOPPING_CART, static (_, cart) => LabelOfCart(cart), static (_, cart) => UseCart(cart)) { MiddleHeightMetres = 0.9f },
    ];

    /// <summary>
    /// Several tools can share a tag. Without Distinct, each of them would add a prompt for the
    /// same things.
    /// </summary>
    [Listed]
    private static readonly Prompt[] ToolPrompts = [.. CarriedTool.All.Select(static t => t.Tag).Distinct().Select(PromptForTool)];

    /// <summary>The key "Use" at the end of a text must not start another action.</summary>
    private static bool HasJustTalked => DialogueSystemConversationStartEndHandler.Instance.HasJustTalked;

    /// <summary>
    /// Without a character this is false, so the hands count as empty.
    /// </summary>
    private static bool AreHandsFull => UIOptions.Instance.thirdPersonCharacter is { HeldThing: not null };

    // Riders count, too, since sitting down would end the ride.
    private static bool AreHandsBusy => AreHandsFull || UIOptions.Instance.thirdPersonCharacter is { m_ShoppingCart: true }
        || Avatar.Own(GameState.World)?.Object.Get<Rider>() is { Saddle: not null };

    /// <summary>
    /// True only while the player has a place in a round; a game field on the map alone doesn't
    /// hide the prompts.
    /// </summary>
    private static bool IsInPartyGame => GameState.World.First<GameField>()?.OwnRound is { Player: not null };

    private static ToolBelt? Belt => Avatar.Own(GameState.World)?.Object.Get<ToolBelt>();

    private static string LabelOfSeat(SceneObject chair) => chair.World.First<JoiningLessons>()?.HasLessonAt(chair.Transform.Position) == true ? "Join the lesson" : "Sit down";

    /// <summary>
    /// The first case that fits wins. Full hands come first, so a held thing can be put even into a
    /// cart that somebody is pushing. A cart that nobody pushes is offered unless it belongs to
    /// somebody else; one without a Cart part counts as free. A pushed cart can only be emptied,
    /// and only while the player pushes a cart and there is something in it.
    /// </summary>
    private static string LabelOfCart(SceneObject cart) =>
        cart.Get<ShoppingCartItself>() is not { } itself ? ""
        : AreHandsFull ? itself.numberOfObjects < ShoppingCartItself.Capacity ? "Put it into the cart" : "The cart is full"
        : !itself.IsPushed ? cart.Get<Cart>()?.IsOwn == false ? "" : "Push the cart"
        : itself.numberOfObjects > 0 && UIOptions.Instance.thirdPersonCharacter?.m_ShoppingCart == true ? "Empty the cart"
        : "";

    /// <summary>
    /// Tests full hands first, as LabelOfCart does. Keep both orders alike, or the key would do
    /// something other than the label says.
    /// </summary>
    private static void UseCart(SceneObject cart)
    {
        var player = UIOptions.Instance.thirdPersonCharacter;
        if (AreHandsFull)
        {
            player?.placeHoldingObjectIntoTheShoppingCart(cart);
        }
        else if (player?.m_ShoppingCart == true)
        {
            cart.Get<ShoppingCartItself>()?.emptyCart();
        }
        else
        {
            player?.pushShoppingCart(cart);
        }
    }

    /// <summary>
    /// The label is shown only if the player has a belt without a tool of this tag. The comparison
    /// with false matters: without a belt the result is null, which is not false, so the prompt
    /// stays hidden. Things that somebody has claimed are left out, too.
    /// </summary>
    private static Prompt PromptForTool(string tag) =>
        new(
            tag,
            (_, thing) => IsInPartyGame || Claims.HolderOf(thing) is not null || Belt?.All.Any(t => t.Tag == tag) != false ? "" : "Take",
            static (_, thing) => Avatar.Own(thing.World)?.Object.Get<FoundTools>()?.Take(thing))
        {
            SecondLine = static thing => TranslationManager.Instance.Translate(CarriedTool.Of(thing)!.Title),
        };
}

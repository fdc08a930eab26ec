/*
 * Runs a vending machine, shelf or similar source with a limited stock. Taking goes through Give
 * and TryTakeOne to a TakeGoods deed, which lowers Stock. OnFrame refills one piece at a time,
 * only in the game that controls the world. AddPiece also shows the nearby player a text about the
 * refill.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;

namespace Kobura.Game.Npc;

/// <summary>Something from which everybody can take things, such as a vending machine or a bookshelf.</summary>
public sealed class Supply : Component
{
    private const string Tag = "Supply";

    private const float RefillTextMetres = 6f;

    private const float FullTextMetres = 2f;

    private const float TextHeightMetres = 1.8f;

    [Listed]
    private static readonly Prompt Take = new(Tag, static (_, it) => Handling.IsOwnHandBusy ? ""
        : it.Get<Supply>() is { Stock: > 0 } supply ? supply.Kind.Prompt
        : "It is empty", static (_, it) => it.Get<Supply>()!.Give())
    {
        RangeMetres = 2f,
        MiddleHeightMetres = 1f,
        CostBonus = 0.2f,
        NeedsSameRoom = true,
    };

    private float _secondsUntilRefill;
    private SceneObject _top = null!;

    public required GoodsKind Kind { get; init; }

    /// <summary>Number of the supply, which is the same in all games of a room.</summary>
    public required int Number { get; init; }

    /// <summary>
    /// Stays between 0 and Kind.MostPieces in the steps here: AddPiece stops at the top and
    /// TakeGoods at 0.
    /// </summary>
    public int Stock { get; internal set; }

    /// <summary>
    /// The test of Stock saves a deed that could take nothing; after it, the result of World.Do
    /// decides.
    /// </summary>
    public bool TryTakeOne()
    {
        return Stock > 0 && World.Do(new TakeGoods(Number));
    }

    protected override void OnWake()
    {
        Object.Tag = Tag;
        _top = Object.AddChild("Top", new Vector3(0f, TextHeightMetres, 0.3f));
        // Whole-number division: at most 5 pieces means a start with 2.
        Stock = Kind.MostPieces / 2;
        _secondsUntilRefill = Kind.LeastRefillSeconds + (World.Random.NextSingle() * 6f);
    }

    protected override void OnFrame(float seconds)
    {
        _secondsUntilRefill -= seconds;
        // The time runs down in every game, but only the controlling one resets it. A game that
        // gains control with its time already below zero therefore refills in its next frame.
        if (_secondsUntilRefill <= 0f && World.IsControlledHere)
        {
            _secondsUntilRefill = Kind.LeastRefillSeconds + (World.Random.NextSingle() * 6f);
            AddPiece();
        }
    }

    private void AddPiece()
    {
        // Read before the piece is added. With at most 6 pieces, the step from 5 to 6 still shows
        // the refill text, and only the next one says that the maximum is reached.
        bool isFull = Stock == Kind.MostPieces;
        Stock += isFull ? 0 : 1;
        // Only the nearest supply of a kind speaks, so a row of equal machines does not show
        // several texts at once.
        if (Avatar.Own(World) is { } player && IsNearestOfKind(player)
            && Vector3.Distance(player.Transform.Position, Transform.Position) < (isFull ? FullTextMetres : RefillTextMetres))
        {
            MotionTextManager.Instance.instentiateTextWithMotion3d(
                isFull ? $"{TranslationManager.Instance.Translate(Kind.Title)}: max reached" : Kind.RefillText, _top.Transform,
                30, isFull ? MotionTextManager.DoColor.Orange : MotionTextManager.DoColor.Green, doRandom: false);
        }
    }

    private bool IsNearestOfKind(Avatar player) =>
        World.All<Supply>().Where(s => s.Kind == Kind).MinBy(s => Vector3.DistanceSquared(s.Transform.Position, player.Transform.Position)) == this;

    private void Give()
    {
        if (Avatar.Own(World)?.Object is { } player && TryTakeOne())
        {
            if (Kind.HeldTemplate == MangaInHand.Template)
            {
                // Null stands for a manga from a shelf, so no litter is cleared away.
                player.Get<MangaInHand>()?.Take(null);
            }
            else
            {
                Handling.Begin(player, Handling.Enjoy(player, Kind));
            }
        }
        else
        {
            AudioManagerArchive.Instance.playAudioFail();
        }
    }
}

using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;

namespace Kobura.Game.Npc;

/// <summary>A fridge, a machine or a box from which everybody can take things while it has any.</summary>
public sealed class Supply : Component
{
    private const string Tag = "Supply";

    private const float InSight = 6f;

    private const float AtHand = 2f;

    private const float High = 1.8f;

    [Listed]
    private static readonly Prompt Take = new(Tag, static (_, it) => Handling.IsOwnBusy ? ""
        : it.Get<Supply>() is { Stock: > 0 } supply ? supply.Kind.Prompt
        : "It is empty", static (_, it) => it.Get<Supply>()!.Give())
    {
        Range = 2f,
        Height = 1f,
        Weight = 0.2f,
        IsInRoom = true,
    };

    private float _untilRefill;
    private SceneObject _top = null!;

    public required GoodsKind Kind { get; init; }

    /// <summary>Number of the supply, which is the same in all games of a room.</summary>
    public required int Number { get; init; }

    public int Stock { get; internal set; }

    public bool TakeOne()
    {
        return Stock > 0 && World.Do(new TakeGoods(Number));
    }

    protected override void OnWake()
    {
        Object.Tag = Tag;
        _top = Object.AddChild("Top", new Vector3(0f, High, 0.3f));
        Stock = Kind.Most / 2;
        _untilRefill = Kind.Refill + (World.Random.NextSingle() * 6f);
    }

    protected override void OnFrame(float seconds)
    {
        _untilRefill -= seconds;
        if (_untilRefill <= 0f && World.IsOurs)
        {
            _untilRefill = Kind.Refill + (World.Random.NextSingle() * 6f);
            Fill();
        }
    }

    private void Fill()
    {
        bool isFull = Stock == Kind.Most;
        Stock += isFull ? 0 : 1;
        if (Avatar.Own(World) is { } player && IsNearest(player)
            && Vector3.Distance(player.Transform.Position, Transform.Position) < (isFull ? AtHand : InSight))
        {
            MotionTextManager.Instance.instentiateTextWithMotion3d(
                isFull ? $"{TranslationManager.Instance.Say(Kind.Title)}: max reached" : Kind.Comes, _top.Transform,
                30, isFull ? MotionTextManager.DoColor.Orange : MotionTextManager.DoColor.Green, doRandom: false);
        }
    }

    private bool IsNearest(Avatar player) =>
        World.All<Supply>().Where(s => s.Kind == Kind).MinBy(s => Vector3.DistanceSquared(s.Transform.Position, player.Transform.Position)) == this;

    private void Give()
    {
        if (Avatar.Own(World)?.Object is { } player && TakeOne())
        {
            if (Kind.Thing == MangaInHand.Template)
            {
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

using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Interface;
using Kobura.Game.Multiplayer;
using Kobura.Game.Player;

namespace Kobura.Game.Npc;

/// <summary>A fridge, a machine or a box from which everybody may take something, for as long as there is any.</summary>
public sealed class Supply : Component
{
    private const string Tag = "Supply";

    [Listed]
    private static readonly Prompt Take = new(Tag, static (_, it) => Handling.IsOwnBusy ? "" : it.Get<Supply>() is { Stock: > 0 } supply ? supply.Kind.Prompt : "It is empty", static (_, it) => it.Get<Supply>()!.Give())
    {
        Range = 2f,
        Height = 1f,
        Weight = 0.2f,
    };

    private float _untilRefill;

    public required GoodsKind Kind { get; init; }

    /// <summary>The same in all games of a room.</summary>
    public required int Number { get; init; }

    public int Stock { get; internal set; }

    /// <summary>Takes one out and says whether there was any.</summary>
    public bool TakeOne()
    {
        return Stock > 0 && World.Do(new TakeGoods(Number));
    }

    protected override void OnWake()
    {
        Object.Tag = Tag;
        Stock = Kind.Most / 2;
        _untilRefill = Kind.Refill + (World.Random.NextSingle() * 6f);
    }

    protected override void OnFrame(float seconds)
    {
        _untilRefill -= seconds;
        if (_untilRefill <= 0f && World.IsOurs)
        {
            _untilRefill = Kind.Refill + (World.Random.NextSingle() * 6f);
            Stock = Math.Min(Kind.Most, Stock + 1);
        }
    }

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

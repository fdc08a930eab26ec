using Kobura.Engine;
using Kobura.Game.Npc;
using Kobura.Stage;

namespace Kobura.Game.Player;

/// <summary>What a player reads for a moment in stopping beside an animal, or beside something that only looks useful.</summary>
public sealed class Remark : Component
{
    private const string Tag = "Remark", Untagged = "Untagged";

    // Seconds for which it can be read, after which the player has been away, and in which the same isn't said again.
    private const double Shown = 6d, Away = 15d, Rest = 240d;

    [Listed]
    private static readonly Prompt Shows = new(
        Tag, static (_, thing) => thing.Get<Remark>() is not { Offer: { } offer } ? thing.Get<Remark>()!.Read() : Handling.IsOwnBusy || Fights(thing.World) ? "" : offer.Label,
        static (_, thing) => thing.Get<Remark>()!.Offer?.Act())
    {
        Height = 0.25f,
        Acts = static thing => thing.Get<Remark>() is { Offer: not null },
        Extra = static thing => thing.Get<Remark>() is { Offer: not null } it ? TranslationManager.Instance.Say(it.Text) : "",
    };

    private double _first = double.NegativeInfinity, _last = double.NegativeInfinity;

    /// <summary>What the player can do with it for now; null for nothing.</summary>
    public (string Label, Action Act)? Offer { get; set; }

    public string Text
    {
        get;
        set
        {
            (_first, _last) = field == value ? (_first, _last) : (double.NegativeInfinity, double.NegativeInfinity);
            field = value;
        }
    } = "";

    /// <summary>What something can be used for counts, as with the cats that a quest is about.</summary>
    protected override void OnWake() => Object.Tag = Object.Tag == Untagged ? Tag : Object.Tag;

    /// <summary>Whether the player holds something to aim with, and wants to see what is ahead.</summary>
    private static bool Fights(World world) => Avatar.Own(world)?.Object.Get<Hands>() is { LookAhead: true };

    private string Read()
    {
        // In a seat or a saddle one passes by.
        if (Fights(World) || !Engagements.OwnCan(Bars.Posture))
        {
            return "";
        }

        double now = World.Time.Now;
        if (now - _last > Away)
        {
            if (Avatar.Own(World)?.Object.Get<CharacterBody>() is { Walk.X: not 0f } or { Walk.Z: not 0f }
                || World.All<Remark>().Any(r => r.Text == Text && now - r._first < Rest))
            {
                return "";
            }

            _first = now;
        }

        _last = now;
        return now - _first < Shown ? Text : "";
    }
}

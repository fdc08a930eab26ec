/*
 * The static prompt calls CurrentText on the thing's Remark for its text, and that call also moves
 * the two times that decide how long the text stays, so reading is not free of effects. With an
 * Offer, the prompt becomes an action: its label comes first and Text moves to the second line.
 * Without one, Text shows for six seconds and then rests.
 */
using Kobura.Engine;
using Kobura.Game.Npc;
using Kobura.Stage;

namespace Kobura.Game.Player;

/// <summary>A short text beside an animal or thing, for players who stop near it.</summary>
public sealed class Remark : Component
{
    private const string Tag = "Remark", Untagged = "Untagged";

    private const double ShownSeconds = 6d, LeastAwaySeconds = 15d, RepeatSeconds = 240d;

    [Listed]
    private static readonly Prompt RemarkPrompt = new(
        Tag, static (_, thing) => thing.Get<Remark>()!.CurrentText(),
        static (_, thing) => thing.Get<Remark>()!.Offer?.Act())
    {
        MiddleHeightMetres = 0.25f,
        HasAction = static thing => thing.Get<Remark>() is { Offer: not null },
        SecondLine = static thing => thing.Get<Remark>() is { Offer: not null } it ? TranslationManager.Instance.Translate(it.Text) : "",
    };

    /// <summary>
    /// Negative infinity makes a new text count as never shown and long unread.
    /// </summary>
    private double _shownSince = double.NegativeInfinity, _lastRead = double.NegativeInfinity;

    public (string Label, Action Act)? Offer { get; set; }

    /// <summary>
    /// Setting an equal text keeps the times, so repeated assignment doesn't restart it.
    /// </summary>
    public string Text
    {
        get;
        set
        {
            (_shownSince, _lastRead) = field == value ? (_shownSince, _lastRead) : (double.NegativeInfinity, double.NegativeInfinity);
            field = value;
        }
    } = "";

    protected override void OnWake() => Object.Tag = Object.Tag == Untagged ? Tag : Object.Tag;

    private string CurrentText()
    {
        if (!Engagements.OwnCan(Bars.Posture | Bars.Talking) || Avatar.Own(World)?.Object.Get<Hands>() is { LookAhead: true })
        {
            return "";
        }

        if (Offer is { } offer)
        {
            return Handling.IsOwnHandBusy ? "" : offer.Label;
        }

        double now = World.Time.Now;
        // Reads renew _lastRead, so this gap grows only while nobody asks.
        if (now - _lastRead > LeastAwaySeconds)
        {
            // Leaving here without renewing _lastRead lets the next call try again. A text shown
            // at 100 s by any Remark stays hidden until 340 s.
            if (Avatar.Own(World)?.Object.Get<CharacterBody>() is { WalkVelocity.X: not 0f } or { WalkVelocity.Z: not 0f }
                || World.All<Remark>().Any(r => r.Text == Text && now - r._shownSince < RepeatSeconds))
            {
                return "";
            }

            _shownSince = now;
        }

        _lastRead = now;
        return now - _shownSince < ShownSeconds ? Text : "";
    }
}

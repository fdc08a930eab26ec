using Kobura.Engine;
using Kobura.Game.Interactions;

namespace Kobura.Game.Player;

/// <summary>
/// Converts the length of the player's wish into metres a second. The speeds are for lengths from 0 to 1 in equal steps; 0.7 is a walk, 1 a run.
/// </summary>
internal sealed class Pace(params float[] speeds)
{
    public static readonly Pace OnFoot = new(0f, 0.1f, 0.25f, 0.4f, 0.6f, 0.8f, 1.2f, 1.75f, 2.6f, 4.3f, 5.45f);
    public static readonly Pace Pushing = new(0f, 0.1f, 0.2f, 0.35f, 0.5f, 0.7f, 0.9f, 1.15f, 1.5f, 2f, 2.55f);
    public static readonly Pace Swimming = new(0f, 0.1f, 0.2f, 0.4f, 0.6f, 0.8f, 1f, 1.3f, 1.6f, 2f, 2.55f);
    public static readonly Pace Flying = new(0f, 0.3f, 0.6f, 1f, 1.5f, 2.2f, 3f, 4f, 5f, 6.5f, 7.65f);
    public static readonly Pace Crawling = new(0f, 1f, 1f);
    public static readonly Pace Pulling = new(0f, 1.95f, 1.95f);
    public static readonly Pace Scrubbing = new(0f, 0f);

    public static Pace Of(ThirdPersonCharacter body) =>
        body.m_CleaningWithSponge ? Scrubbing
        : body.m_Crawling ? Crawling
        : body.m_Flying ? Flying
        : body.m_Swimming ? Swimming
        : body.Object.Get<Dragging>() is { IsPulling: true } ? Pulling
        : body.m_ShoppingCart || body.CarriesSomebody ? Pushing
        : OnFoot;

    public float SpeedAt(float wish)
    {
        float place = Math.Clamp(wish, 0f, 1f) * (speeds.Length - 1);
        int i = Math.Min((int)place, speeds.Length - 2);
        return speeds[i] + ((speeds[i + 1] - speeds[i]) * (place - i));
    }
}

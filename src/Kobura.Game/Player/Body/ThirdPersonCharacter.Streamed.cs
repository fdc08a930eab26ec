/*
 * Plays downloaded clips on the body and lets an energy hit lift it for a while. getEnergyHit
 * begins an engagement, turns gravity off and starts Float, which drives the body frame by frame.
 * SetDown undoes this, either when Float ends or when the component is destroyed.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Downloads;
using Kobura.Stage.People;

namespace Kobura.Game.Player;

public sealed partial class ThirdPersonCharacter
{
    private const string LiftedState = "ai/Power/GetHit";

    private const float MostLiftSeconds = 7f;

    private static readonly Engagement Floating = new("floats", Bars.None, Bars.Walking | Bars.Posture | Bars.Travelling) { Yields = static () => false, Refusal = "" };

    private bool _isLifted;

    /// <summary>The movement shows until "Stream/Anim" is cleared.</summary>
    public void playCustomAnimation(JSONStreamingAssets.JSONStreamingAsset jsonStreamingAsset, Clip asset)
    {
        m_Animator?.Override(PersonController.StreamedSlot, asset);
        setAnimationFloat("Stream/AnimSpeed", jsonStreamingAsset.asset_speed);
        setAnimationBool("Stream/Anim", true);
    }

    public void getEnergyHit(float strength)
    {
        // A hit during the floating is ignored, so it neither prolongs it nor starts a second
        // routine on the same body.
        if (_isLifted || m_Capsule is not { Enabled: true } body)
        {
            return;
        }

        _isLifted = true;
        Engagements.Of(Object).Begin(Floating);
        setSpecialAnimationState(LiftedState, true);
        body.UsesGravity = false;
        StartRoutine(Float(body, strength * MostLiftSeconds));
    }

    protected override void OnDestroy() => SetDown();

    private IEnumerable<Wait> Float(CharacterBody body, float seconds)
    {
        for (float t = 0f; t < seconds; t += World.Time.Delta)
        {
            body.WalkVelocity = Vector3.Zero;
            // The rise starts at about 0.29, peaks at 0.5 after 30 % of the time and is 0 from 80
            // % on, so the body hangs still before it falls.
            body.ExtraVelocity = body.Up * (0.5f * MathF.Sin(MathF.PI * MathF.Min(1f, (t / seconds) + 0.2f)));
            yield return Wait.Frame;
        }

        SetDown();
    }

    private void SetDown()
    {
        if (_isLifted)
        {
            _isLifted = false;
            setSpecialAnimationState(LiftedState, false);
            // A body that began to fly or swim meanwhile must stay without gravity.
            m_Capsule?.UsesGravity = !m_Flying && !m_Swimming;
            Object.Get<Engagements>()?.End(Floating);
        }
    }
}

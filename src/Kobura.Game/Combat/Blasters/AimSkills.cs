/*
 * Gives the own avatar its aiming extras: three timed skills, ducking, and settings for the camera
 * and the breathing sound. Menu rows start a skill through Begin, and OnFrame then advances the
 * timers and ends the held breath when aiming stops. SetSway turns held breath into less sway, for
 * the trigger and the animation alike. The settings are saved at once, and the camera follows
 * straight away while the player aims.
 */
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.People;
using Kobura.Stage.Saves;

namespace Kobura.Game.Combat;

[PartOf(Home.OwnAvatar)]
public sealed class AimSkills : AvatarPart
{
    private const float MostSwayWithHeldBreath = 0.1f;

    private const float DuckPauseSeconds = 0.7f;

    internal const float LeastCameraMetres = 0.9f, MostCameraMetres = 2.1f, LeastSideMetres = 0.3f, MostSideMetres = 0.9f;

    /// <summary>Metres by which one press moves the view: nearer or further, and to the side.</summary>
    private const float Step = 0.15f, StepAside = 0.06f;

    /// <summary>
    /// Set in OnStart; SetSway and Duck can't run before that.
    /// </summary>
    private Trigger _trigger = null!;

    public TimedSkill Breath { get; } = new("cloud", 10f, 50f);

    public TimedSkill Measure { get; } = new("search", 40f, 70f);

    public TimedSkill LastHits { get; } = new("list", 15f, 60f);

    private bool IsAiming => Body.m_CrossbowAim;

    internal void SetSway(Barrel barrel)
    {
        // Held breath brings the sway down to 0.1: a weight of 0.5 gets the factor 0.2, and 0.5 *
        // 0.2 is 0.1. Min keeps the factor at 1 for weights below 0.1, so holding the breath never
        // adds sway. The floor of 0.01 avoids a division by zero for a barrel without weight.
        _trigger.SwayFactor = Breath.IsOn ? MathF.Min(1f, MostSwayWithHeldBreath / MathF.Max(barrel.Weight, 0.01f)) : 1f;
        Body.m_Animator?.SetLayerWeight(PersonController.SwayLayer, barrel.Weight * _trigger.SwayFactor);
    }

    protected override void OnStart() => _trigger = Object.Get<Trigger>()!;

    protected override void OnFrame(float seconds)
    {
        // Comes before UpdateTime, so lowering the blaster ends the breath in the same frame.
        if (!IsAiming)
        {
            Breath.End();
        }

        // UpdateTime has to stand first: behind IsAiming, the && would skip it and the timer would
        // stand still while the player isn't aiming.
        if (Breath.UpdateTime(World.Time.Now) && IsAiming)
        {
            Breathe("Breathing2");
        }

        Measure.UpdateTime(World.Time.Now);
        LastHits.UpdateTime(World.Time.Now);
    }

    [MenuAction("BLASTER", "V2")]
    private void Duck()
    {
        if (StartPause(DuckPauseSeconds, refusal: ""))
        {
            AudioManagerArchive.Instance.PlayAt("CrouchTransition", Transform.Position);
            _trigger.IsDucked = !_trigger.IsDucked;
        }
    }

    /// <summary>
    /// The ticks are functions that read the skill or the save when asked, so a change needs no
    /// update of the rows.
    /// </summary>
    [MenuRows("BLASTER", "V1")]
    private IReadOnlyList<ActionRow> Rows() =>
    [
        Row("Hold your breath", Breath, HoldBreath),
        Row("Measure the target", Measure, () => Begin(Measure, needsAim: true)),
        Row("Your last ten hits", LastHits, () => Begin(LastHits, needsAim: false)),
        new("Come closer while you aim", ToggleCloseUp, "camera") { IsTicked = static () => SaveGame.Instance.newJSON.jsonConfig.AUTO_ON },
        ActionRow.To("View over the shoulder", () =>
        [
            new("Nearer", () => MoveCamera(-Step, 0f), "plus"), new("Further", () => MoveCamera(Step, 0f), "minus"),
            new("More to the side", () => MoveCamera(0f, StepAside), "next"), new("Less to the side", () => MoveCamera(0f, -StepAside), "back"),
        ], "camera"),
        new("Hear yourself breathe", ToggleSound, "sound") { IsTicked = static () => SaveGame.Instance.newJSON.jsonConfig.BREATH },
    ];

    private static ActionRow Row(string text, TimedSkill skill, Action use) => new(text, use, skill.Icon) { IsTicked = () => skill.IsOn };

    private void HoldBreath()
    {
        if (Begin(Breath, needsAim: true))
        {
            Breathe("Breathing1");
        }
    }

    private bool Begin(TimedSkill skill, bool needsAim)
    {
        // Checked before skill.Begin, so a press without aiming doesn't start the skill. The list
        // closes only on success and stays open after a refusal.
        if (needsAim && !IsAiming)
        {
            Tell("Not Aiming!");
            return false;
        }

        if (!skill.Begin())
        {
            Tell("Wait a moment before you do that again");
            return false;
        }

        ActionMenu.Instance.CloseList();
        return true;
    }

    private void ToggleCloseUp()
    {
        SaveGame.Instance.newJSON.jsonConfig.AUTO_ON = !SaveGame.Instance.newJSON.jsonConfig.AUTO_ON;
        SaveGame.Instance.autoSaveReturn();
        if (IsAiming)
        {
            Object.Get<Aiming>()!.MoveCameraCloser();
        }
    }

    private void MoveCamera(float away, float aside)
    {
        var config = SaveGame.Instance.newJSON.jsonConfig;
        // Any press also turns the close view on, whichever way it moves. The clamps keep the
        // saved place within the limits: one step further from 2.05 would be 2.2 and becomes 2.1.
        config.AUTO_ON = true;
        config.SHOULDER_AWAY = Math.Clamp(config.SHOULDER_AWAY + away, LeastCameraMetres, MostCameraMetres);
        config.SHOULDER_ASIDE = Math.Clamp(config.SHOULDER_ASIDE + aside, LeastSideMetres, MostSideMetres);
        SaveGame.Instance.autoSaveReturn();
        if (IsAiming)
        {
            Object.Get<Aiming>()!.MoveCameraCloser();
        }
        else
        {
            // The new place is saved all the same; the text tells why nothing moves now.
            Tell("Not Aiming!");
        }
    }

    private void ToggleSound()
    {
        // The chained assignment hands the new value on to isOn, so the text matches what is
        // saved.
        bool isOn = SaveGame.Instance.newJSON.jsonConfig.BREATH = !SaveGame.Instance.newJSON.jsonConfig.BREATH;
        SaveGame.Instance.autoSaveReturn();
        Tell(isOn ? "It's On (saved)" : "It's Off (saved)");
    }

    private void Breathe(string sound)
    {
        if (SaveGame.Instance.newJSON.jsonConfig.BREATH)
        {
            AudioManagerArchive.Instance.PlayAt(sound, Transform.Position);
        }
    }
}

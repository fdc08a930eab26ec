/*
 * Turns button commands and clicks into actions of the hands: throwing, aiming, shooting,
 * swinging, cleaning and putting down. Commands come in by name through uiButtonDynamicOptions,
 * clicks through Strike or Spar, and both end in the same private methods. The body's flags, such
 * as m_CrossbowAim and m_CleaningWithSponge, hold the current state, while _reloads spaces out
 * swings and shots. The hand must be emptied through LowerTool, which ends the aim first, because
 * Shoot counts on a tool in the hand while the body aims.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Combat;
using Kobura.Game.Foundation;
using Kobura.Game.Interface;
using Kobura.Game.Places;

namespace Kobura.Game.Player;

// What the hands do with what they hold.
public sealed partial class UIOptions
{
    private const float Reload = 0.45f;
    private const float WipeEvery = 1.1f;
    private const float Shot = 60f;

    private Dictionary<string, Action>? _commands;
    private SceneObject? _sight;
    /// <summary>
    /// Shared by swings and shots: for 0.45 seconds after one of them, neither can start.
    /// </summary>
    private bool _reloads;

    /// <summary>True while the player looks with the avatar's own eyes.</summary>
    public bool isEgoPerspectiveEnabled => FollowCamera?.View is CameraView.Eyes or CameraView.Phone;

    /// <summary>
    /// Narrower than isEgoPerspectiveEnabled, as the phone view doesn't count. StopAiming relies on
    /// this to leave the phone view alone.
    /// </summary>
    internal bool LooksThroughOwnEyes => FollowCamera?.View == CameraView.Eyes;

    /// <summary>
    /// Looked up at each use, so a destroyed or missing camera gives null and callers skip their
    /// camera work.
    /// </summary>
    private FollowCamera? FollowCamera => mainCamera1 is { IsDestroyed: false } view ? view.Object.Get<FollowCamera>() : null;

    private static WeaponCarryManager Tools => WeaponCarryManager.Instance;

    /// <summary>Gives a command of the tool and view buttons by its name. What doesn't apply now does nothing.</summary>
    public void uiButtonDynamicOptions(string command)
    {
        _commands ??= new()
        {
            ["CANCEL_ACTION"] = LetGo,
            ["AIM_RIFLE"] = Aim,
            ["AIM_CROSSHAIR"] = Aim,
            ["AIM_EGO"] = () => Look(CameraView.Eyes),
            ["AIM_EGO_PHONE"] = () => Look(CameraView.Phone),
            ["RIFLE_SHOOT"] = Shoot,
            ["CROSSBOW_SHOOT"] = Shoot,
            ["CLEAN"] = Clean,
            ["UNARMED"] = LowerTool,
            ["SWITCH_WEAPON"] = () => Switch("NEXT"),
            ["SWITCH_WEAPON_BEFORE"] = () => Switch("BEFORE"),
            ["DROP_WEAPON"] = () =>
            {
                LowerTool();
                Tools.DropAll();
                AudioManagerArchive.Instance.playAudioClick3();
            },
        };
        // An unknown name finds no action and does nothing. The null check also covers LetGo, Aim
        // and Clean, which use the character without testing it; another caller has to make that
        // check itself.
        if (thirdPersonCharacter is not null && _commands.GetValueOrDefault(command) is { } act)
        {
            act();
        }
    }

    /// <summary>What a click into the map does: throws what both hands hold, or uses the tool in the hand.</summary>
    public void Strike()
    {
        // The pattern also fails for a missing character, so the code below has a body that
        // neither sits nor pushes a cart.
        if (thirdPersonCharacter is not { m_SitPose1: false, m_ShoppingCart: false } body || AllStaticMemberVariable.currentlySwimming)
        {
            return;
        }

        // A held thing goes before the tool: with both, the click throws and the tool isn't used.
        if (body.HeldThing is not null)
        {
            body.dropItem(true);
            return;
        }

        switch (Tools.InHand?.Use)
        {
            // Must stand before the plain Aim case. The first click starts aiming, and the next
            // ones shoot until the aim ends.
            case ToolUse.Aim when body.m_CrossbowAim:
                Shoot();
                break;
            case ToolUse.Aim:
                Aim();
                break;
            case ToolUse.Clean:
                Clean();
                break;
            case ToolUse.Swing:
                attackAndCoolDown(true);
                break;
        }
    }

    /// <summary>A sparring punch, or whatever the tool in the hand does.</summary>
    public void Spar()
    {
        // With a tool or a held thing, Strike decides. It also gets the call when an empty-handed
        // player sits or crawls, and then does nothing.
        if (Tools.InHand is null && thirdPersonCharacter is { HeldThing: null, m_SitPose1: false, m_Crawling: false } body)
        {
            body.punch();
        }
        else
        {
            Strike();
        }
    }

    /// <summary>Frees the hands: what they hold goes to the ground, a tool back onto the back.</summary>
    public void PutDown()
    {
        // One call undoes one state, in this order: held thing or cart, aim, tool. A player who
        // aims needs two calls, the first to end the aim and the second to put the tool away.
        if (thirdPersonCharacter is { HeldThing: not null } or { m_ShoppingCart: true })
        {
            LetGo();
        }
        else if (thirdPersonCharacter?.m_CrossbowAim == true)
        {
            StopAiming();
        }
        else
        {
            LowerTool();
        }
    }

    /// <summary>Both hands free and both feet on their way, as one goes into the water.</summary>
    public void doNormalState()
    {
        LowerTool();
        if (thirdPersonCharacter is { } body)
        {
            body.stopShoppingCart();
            body.dropItem(false);
        }
    }

    /// <summary>One swing; the next one only when it is over.</summary>
    public void attackAndCoolDown(bool withTool)
    {
        // Fails for a missing character, too. Both flags must be off: m_Action for the body,
        // _reloads for the pause after the last swing or shot.
        if (thirdPersonCharacter is not { m_Action: false, m_Crawling: false } body || _reloads)
        {
            return;
        }

        body.m_Action = true;
        // Without a tool there is neither sound nor hit from here, but the action flag and the
        // pause still apply.
        if (withTool)
        {
            AudioManagerArchive.Instance.PlayAt("Whoosh1", body.Transform.Position);
            body.Strike(0.36f, Tools.InHand?.Sound ?? "", tickles: true);
        }

        StartRoutine(Pause(Reload));
    }

    /// <summary>Back to the usual view, if the player aims.</summary>
    public void StopAiming()
    {
        if (thirdPersonCharacter is { m_CrossbowAim: true } body)
        {
            body.m_CrossbowAim = false;
            // Aim switches to the eyes, so this goes back to the shoulder. If the view has changed
            // since then, it stays as it is.
            if (LooksThroughOwnEyes)
            {
                FollowCamera!.View = CameraView.Shoulder;
            }
        }

        // Outside the condition, so that the sight goes even if the character is gone or its aim
        // has already ended. Repeated calls do no harm, as the field is null by then.
        _sight?.Destroy();
        _sight = null;
    }

    private void LetGo()
    {
        // Callers make sure that there is a character. The cart is checked first, then the seat,
        // and what remains is a drop without a throw.
        if (thirdPersonCharacter!.m_ShoppingCart)
        {
            thirdPersonCharacter.stopShoppingCart();
        }
        else if (thirdPersonCharacter.m_SitPose1)
        {
            SittingColliderLogic.Instance.deActivateSittingLogic(targetPlayer!);
        }
        else
        {
            thirdPersonCharacter.dropItem(false);
        }
    }

    private void Switch(string way)
    {
        LowerTool();
        Tools.switchWeapon_2_0(way);
    }

    /// <summary>Stops aiming and cleaning and empties the hand.</summary>
    private void LowerTool()
    {
        // The aim ends before the hand is emptied; otherwise the body could aim with no tool, and
        // Shoot would fail on InHand.
        StopAiming();
        Tools.unarmed();
    }

    private void Look(CameraView view)
    {
        // Ending the aim can itself set the shoulder view, so it has to come before the comparison
        // below. Asking for the eyes while aiming therefore ends in the eyes view without a sight,
        // while asking again from there returns to the shoulder.
        StopAiming();
        if (FollowCamera is { } camera)
        {
            camera.View = camera.View == view ? CameraView.Shoulder : view;
        }
    }

    private void Aim()
    {
        var body = thirdPersonCharacter!;
        // Works as a switch: a second call ends the aim. Starting needs empty arms, an aiming tool
        // and a camera, because the sight is made as a child of the camera and moves with it.
        if (body.m_CrossbowAim)
        {
            StopAiming();
        }
        else if (body is { HeldThing: null, m_Crawling: false } && Tools.InHand is { Use: ToolUse.Aim } tool && FollowCamera is { } camera)
        {
            body.m_CrossbowAim = true;
            camera.View = CameraView.Eyes;
            _sight = World.Spawn(tool.Sight, parent: camera.Transform);
            _sight.Add<Sight>();
        }
    }

    /// <summary>Paint flies where the player looks. Whoever it hits finds it funny.</summary>
    private void Shoot()
    {
        if (_reloads || thirdPersonCharacter is not { m_CrossbowAim: true } body || mainCamera1 is not { } view)
        {
            return;
        }

        // Starts before the ray is cast, so a miss costs the same pause as a hit.
        StartRoutine(Pause(Reload));
        AudioManagerArchive.Instance.PlayAt(Tools.InHand!.Sound, body.Transform.Position);
        var (eye, way) = (view.Transform.Position, view.Transform.Forward);
        // The ray starts half a metre ahead of the camera and follows the view, not the tool.
        if (World.Get<PhysicsWorld>().Raycast(eye + (way * 0.5f), way, out var hit, Shot))
        {
            // Pulled back 5 cm against the shot, so the splash starts in front of the surface and
            // not in it.
            Splashes.Of(World).Hit(hit.Point - (way * 0.05f), way);
            hit.Collider.Body?.AddImpulse(way * 1.5f, hit.Point);
            hit.Collider.Object.Get<ThirdPersonCharacter>()?.Laugh();
        }
    }

    /// <summary>Gets down and wipes paint off the ground until told to stop.</summary>
    private void Clean()
    {
        var body = thirdPersonCharacter!;
        // The second call only clears the flag; the running Wipe routine sees that after its
        // current wait and ends.
        if (body.m_CleaningWithSponge)
        {
            body.m_CleaningWithSponge = false;
            return;
        }

        if (Tools.InHand?.Use == ToolUse.Clean && body is { HeldThing: null, m_IsGrounded: true })
        {
            body.m_CleaningWithSponge = true;
            StartRoutine(Wipe(body));
        }
    }

    private IEnumerable<Wait> Wipe(ThirdPersonCharacter body)
    {
        while (true)
        {
            // Waiting comes first, so the first wipe follows 1.1 seconds after getting down. The
            // check after it catches a body that was destroyed or told to stop in the meantime.
            yield return Wait.Seconds(WipeEvery);
            if (body is not { IsDestroyed: false, m_CleaningWithSponge: true })
            {
                yield break;
            }

            AudioManagerArchive.Instance.PlayAt("audioCleaningSound", body.Transform.Position);
            Splashes.Of(World).Wipe(body.Transform.Position + (body.Transform.Forward * 0.4f));
        }
    }

    private IEnumerable<Wait> Pause(float seconds)
    {
        _reloads = true;
        yield return Wait.Seconds(seconds);
        _reloads = false;
    }
}

/*
 * Shows the blaster in hand with its loaded shots, the target under the aim and the bars of the
 * three skills. OnFrame settles visibility and margin every frame, but looks for a hit and renews
 * the texts only about ten times a second. Loaded and Target choose their texts by whether the
 * tool is lent, which its LentTemplate tells, or the player's own.
 */
using System.Globalization;
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Stage;

namespace Kobura.Game.Combat;

[PartOf(Home.Map)]
[Screen("blaster")]
public sealed partial class BlasterHud : Screen
{
    private const float UpdateSeconds = 0.1f;

    private float _secondsToUpdate;

    public override ScreenKind Kind => ScreenKind.Hud;

    protected override void OnFrame(float seconds)
    {
        var player = Avatar.Own(World)?.Object;
        var tool = player?.Get<ToolBelt>()?.InHand;
        // A tool can only come from a player, so player is not null wherever the tool's barrel was
        // found.
        bool isAiming = tool?.Barrel is not null && player!.Get<Aiming>() is { IsRaised: true };
        var map = Interface.Screen<MapHud>();
        bool wasVisible = _panel.Visible;
        // A lent blaster shows the panel all the time, any other only while aiming. Both need the
        // map display to be whole.
        _panel.Visible = tool?.Barrel is not null && (isAiming || tool.LentTemplate.Length > 0) && map is { IsWhole: true };
        _secondsToUpdate -= seconds;
        // This can only hide the parts along with the panel; showing them again is left to the
        // slower update below.
        _parts.Visible &= _panel.Visible;
        _panel.Margin = new Edges(0f, 0f, 0f, MathF.Max(LeastBottomMargin, (map?.OffersHeight ?? 0f) + OfferGap));
        // A change of visibility doesn't wait for the timer, or a panel that has just appeared
        // could show old texts for up to 0.1 seconds.
        if (_secondsToUpdate > 0f && _panel.Visible == wasVisible)
        {
            return;
        }

        _secondsToUpdate = UpdateSeconds;
        var met = isAiming && player!.Get<Trigger>()!.FindHit(tool!.Barrel!, 0, out var hit, out _) ? hit.Collider : null;
        // Has three values: while aiming, true or false by whether the collider belongs to a life;
        // otherwise true if a sparring hit would land, else null. It is set before the return
        // below because sparring needs it while the panel is hidden.
        map?.IsAimOnTarget = isAiming ? met is not null && Life.Of(met) is not null : player?.Get<Sparring>()?.WouldHit == true ? true : null;
        if (!_panel.Visible)
        {
            return;
        }

        _title.Text = tool!.Title;
        _loaded.Text = Loaded(player!, tool);
        _loaded.Visible = _loaded.Text.Length > 0;
        var skills = player!.Get<AimSkills>()!;
        (_target.Text, _distance.Text) = isAiming ? Target(player, tool, met) : default;
        ShowParts(player.Get<PuppetPlay>()!.ShowsParts ? met?.Object.GetAbove<Puppet>() : null);
        // Text is null after the default above, when the player isn't aiming; the comparison then
        // gives false and hides both labels.
        _target.Visible = _distance.Visible = _target.Text?.Length > 0;
        ShowBars([skills.Breath, skills.Measure, skills.LastHits]);
    }

    private static string Loaded(SceneObject player, CarriedTool tool)
    {
        if (tool.LentTemplate.Length > 0)
        {
            var magazine = player.Get<Magazine>()!;

            // Without paint fights, the blaster refills by itself.
            return EditionHas.PaintFights ? $"{magazine.Loaded} loaded, {magazine.Total - magazine.Loaded} in reserve" : $"{magazine.Loaded} loaded";
        }

        return player.Get<Paints>() is { Loaded: { } kind } paints && !tool.NeedsLoading ? $"{paints.Left(kind)} special shots" : "";
    }

    private static (string Name, string Distance) Target(SceneObject player, CarriedTool tool, Collider? met)
    {
        var view = UIOptions.Instance.mainCamera1?.Object.Get<FollowCamera>();
        bool isRange = tool.LentTemplate.Length > 0;
        // A lent blaster names its target in an edition with paint fights or while Measure is on.
        // Any other does so only in the view through the eyes.
        if (isRange ? !EditionHas.PaintFights && !player.Get<AimSkills>()!.Measure.IsOn : view?.View != CameraView.Eyes)
        {
            return ("", "");
        }

        var life = met is null ? null : Life.Of(met);
        // The title of a puppet part that was met goes before the name of the whole target.
        string name = life is null ? "" : PuppetPart.All.FirstOrDefault(p => p.Key == met!.Object.Name)?.Title ?? TargetNames.Of(life.Object);
        if (isRange)
        {
            return life is null
                ? ("", "")
                : (name, $"{RangeLog.Round(Vector3.Distance(life.Transform.Position, player.Transform.Position)).ToString(CultureInfo.CurrentCulture)} m");
        }

        return life is null ? ("Nobody", "►") : (name, "►");
    }
}

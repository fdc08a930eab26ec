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
    private const float LookEvery = 0.1f;

    private float _untilLook;

    public override ScreenKind Kind => ScreenKind.Hud;

    protected override void OnFrame(float seconds)
    {
        var player = Avatar.Own(World)?.Object;
        var tool = player?.Get<ToolBelt>()?.InHand;
        bool isAiming = tool?.Barrel is not null && player!.Get<Aiming>() is { IsUp: true };
        var map = Interface.Screen<MapHud>();
        bool wasVisible = _panel.Visible;
        _panel.Visible = tool?.Barrel is not null && (isAiming || tool.Lent.Length > 0) && map is { IsWhole: true };
        _untilLook -= seconds;
        _parts.Visible &= _panel.Visible;
        _panel.Margin = new Edges(0f, 0f, 0f, MathF.Max(Above, (map?.OffersTake ?? 0f) + Gap));
        if (_untilLook > 0f && _panel.Visible == wasVisible)
        {
            return;
        }

        _untilLook = LookEvery;
        var met = isAiming && player!.Get<Trigger>()!.Meets(tool!.Barrel!, 0, out var hit, out _) ? hit.Collider : null;
        map?.Aim = isAiming ? met is not null && Life.Of(met) is not null : player?.Get<Sparring>()?.WouldHit == true ? true : null;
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
        _target.Visible = _distance.Visible = _target.Text?.Length > 0;
        ShowBars([skills.Breath, skills.Measure, skills.LastHits]);
    }

    private static string Loaded(SceneObject player, CarriedTool tool)
    {
        if (tool.Lent.Length > 0)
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
        bool isRange = tool.Lent.Length > 0;
        if (isRange ? !EditionHas.PaintFights && !player.Get<AimSkills>()!.Measure.IsOn : view?.View != CameraView.Eyes)
        {
            return ("", "");
        }

        var life = met is null ? null : Life.Of(met);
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

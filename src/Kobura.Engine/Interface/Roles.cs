/*
 * Gathers the role strings that widgets and the theme share as keys. Screen gives a dialog's root
 * widget the backdrop role, Slider and Tabs return theirs as DefaultRole, and ScrollView looks up
 * a style in the theme by role. A string that is changed here must change wherever a theme spells
 * it out.
 */
namespace Kobura.Engine;

/// <summary>A widget's role decides how it looks. A theme may know more roles than these.</summary>
public static class Roles
{
    public const string Panel = "panel";

    public const string Hud = "hud";

    public const string HudButton = "hud-button";

    public const string Card = "card";

    public const string Bar = "bar";

    public const string Dialog = "dialog";

    public const string Backdrop = "backdrop";

    public const string Button = "button";

    public const string Primary = "primary";

    public const string Quiet = "quiet";

    public const string Danger = "danger";

    public const string Tab = "tab";

    public const string TabBar = "tab-bar";

    public const string Tile = "tile";

    public const string Item = "item";

    public const string Field = "field";

    public const string Toggle = "toggle";

    public const string Slider = "slider";

    public const string Progress = "progress";

    public const string Badge = "badge";

    public const string Tip = "tip";

    public const string Notice = "notice";

    public const string Floating = "floating";

    public const string Success = "success";

    public const string Failure = "failure";

    public const string Display = "display";

    public const string Title = "title";

    public const string Heading = "heading";

    public const string Text = "text";

    public const string Caption = "caption";

    /// <summary>
    /// ScrollView reads this entry's Fill straight from the theme to paint its bar.
    /// </summary>
    public const string ScrollBar = "scroll-bar";
}

namespace Kobura.Engine;

/// <summary>A widget's role decides how it looks. A theme may know more roles than these.</summary>
public static class Roles
{
    public const string Panel = "panel";

    /// <summary>A small panel over the running game, which shows through a little.</summary>
    public const string Hud = "hud";

    public const string HudButton = "hud-button";

    /// <summary>A quieter surface inside a panel.</summary>
    public const string Card = "card";

    /// <summary>A bar along an edge of the window.</summary>
    public const string Bar = "bar";

    public const string Dialog = "dialog";

    public const string Backdrop = "backdrop";

    public const string Button = "button";

    /// <summary>The main button of a screen, which leads on.</summary>
    public const string Primary = "primary";

    /// <summary>A button without a surface.</summary>
    public const string Quiet = "quiet";

    /// <summary>A button that destroys something.</summary>
    public const string Danger = "danger";

    public const string Tab = "tab";

    public const string TabBar = "tab-bar";

    /// <summary>A picture or card of a grid that can be chosen.</summary>
    public const string Tile = "tile";

    public const string Item = "item";

    public const string Field = "field";

    public const string Toggle = "toggle";

    public const string Slider = "slider";

    public const string Progress = "progress";

    public const string Badge = "badge";

    public const string Tip = "tip";

    public const string Notice = "notice";

    /// <summary>Bright text that floats over the game. A dark shade keeps it readable on any background.</summary>
    public const string Floating = "floating";

    public const string Success = "success";

    public const string Failure = "failure";

    /// <summary>The largest text.</summary>
    public const string Display = "display";

    public const string Title = "title";

    public const string Heading = "heading";

    public const string Text = "text";

    public const string Caption = "caption";

    public const string ScrollBar = "scroll-bar";
}

namespace Kobura.Engine;

/// <summary>The children lie over each other. Put a row or column inside to order them.</summary>
public class Panel : Widget
{
    protected override string DefaultRole => Roles.Panel;
}

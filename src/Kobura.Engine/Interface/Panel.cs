namespace Kobura.Engine;

/// <summary>A surface with a background. Its children lie over each other; put a row or column inside to order them.</summary>
public class Panel : Widget
{
    protected override string DefaultRole => Roles.Panel;
}

namespace Kobura.Engine;

public class Panel : Widget
{
    protected override string DefaultRole => Roles.Panel;
}

namespace Kobura.Engine;

public sealed partial class World
{
    /// <summary>All screens of this world.</summary>
    public UserInterface Interface => Get<UserInterface>();

    /// <summary>Keys, pointer and gamepad.</summary>
    public Input Input => Get<Input>();
}

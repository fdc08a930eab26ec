namespace Kobura.Server.Web;

/// <summary>
/// The action pays, sends or uses up something. The asker again because the answer was lost gets the same answer, and nothing is done a second time. Not for
/// what sets or deletes something: the player may have changed it back meanwhile.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class OnceAttribute : Attribute;

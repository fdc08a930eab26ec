namespace Kobura.Server.Web;

/// <summary>Marks an action that receives or sends large data, such as a save game or a picture. It takes more of the rate limit.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class LargeAttribute : Attribute;

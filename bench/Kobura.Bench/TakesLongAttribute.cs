namespace Kobura.Bench;

/// <summary>A topic that runs only if the command line names it.</summary>
[AttributeUsage(AttributeTargets.Class)]
internal sealed class TakesLongAttribute : Attribute;

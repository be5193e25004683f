using Vantora.Client;

namespace Vantora.Automation.Routines;

/// <summary>Something that goes on by itself for as long as it is switched on.</summary>
/// <param name="Name">What it does, for the log.</param>
/// <param name="IsOn">Asked in every tick. When it is off, the work is forgotten.</param>
/// <param name="Work">Begins when the switch goes on, and again whenever it has come to its end.</param>
internal sealed record Helper(string Name, Func<GameClient, bool> IsOn, Func<GameClient, IEnumerable<Wait>> Work);

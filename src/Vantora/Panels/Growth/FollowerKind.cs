using Vantora.Client;
using Vantora.Net;
using Vantora.World.Characters;

namespace Vantora.Panels.Growth;

/// <summary>One of the two who may go with the player, as the panel deals with them.</summary>
/// <param name="Owner">Whose values are raised.</param>
/// <param name="TakeOff">Puts what he wears into the player's bag.</param>
/// <param name="Who">Himself.</param>
/// <param name="Command">Tells him how to behave.</param>
internal sealed record FollowerKind(StatOwner Owner, ItemMove TakeOff, Func<GameClient, Follower> Who, Action<RequestSender, int> Command)
{
    public static readonly FollowerKind Pet = new(StatOwner.Pet, ItemMove.PetToBag, static c => c.Pet, static (requests, row) => requests.SendPetCommand(row));
    public static readonly FollowerKind Companion = new(StatOwner.Companion, ItemMove.CompanionToBag, static c => c.Companion, static (requests, row) => requests.SendCompanionCommand(row));

    /// <summary>How he can behave. The last one is no lasting state but something that he does.</summary>
    public static readonly string[] Behaviours = ["Đi theo", "Bảo vệ", "Tấn công", "Về nhà", "Biến hình"];

    public const int LastLasting = 3;

    /// <summary>The pages of his panel.</summary>
    public PanelKindEntry Pages => new(c => new FollowerOutfitPage(c, this), c => new FollowerStatsPage(c, this), c => new FollowerOrdersPage(c, this));
}

namespace Vantora.Net;

/// <summary>Answers to what the server shows: conversations, menus, questions, and small screens of their own.</summary>
internal sealed partial class RequestSender
{
    /// <summary>Whose menu was asked for last: the answer may not say it.</summary>
    public int AskedNpc { get; private set; } = -1;

    public void SendOpenNpc(int templateId)
    {
        AskedNpc = templateId;
        Send(Command.NpcMenu, w => w.WriteShort(templateId));
    }

    public void Menu(int npcId, int menuId, int optionId = 0) => Send(Command.MenuChoice, w =>
    {
        w.WriteInt(npcId);
        w.WriteInt(menuId);
        w.WriteInt(optionId);
    });

    public void SendNpcMenuPick(int templateId, int index) => Send(Command.NpcChoice, w =>
    {
        w.WriteShort(templateId);
        w.WriteByte(index);
    });

    public void SendOptionPick(int optionId) => Send(Command.OptionList, w => w.WriteShort(optionId));

    public void SendPromptText(int promptId, string text) => Send(Command.TextPrompt, w =>
    {
        w.WriteShort(promptId);
        w.WriteUTF(text);
    });

    public void SendDialogTexts(params IReadOnlyList<string> texts) => Send(Command.InputDialog, w =>
    {
        w.WriteByte(texts.Count);
        WriteAll(w, texts);
    });

    public void SendCaptchaKey(char key) => Send(Command.Captcha, w => w.WriteChar(key));

    /// <summary>Takes the reward of an achievement.</summary>
    public void SendClaimGems(int index) => Send(Command.Achievements, w => w.WriteByte(index));

    public void RequestCards() => Send(CardMessage.Collection);

    public void UseCard(int cardId) => Send(CardMessage.Use, w => w.WriteShort(cardId));

    /// <param name="kind">As the server named it when it opened the draw.</param>
    public void RequestLuckyDraw(int kind) => Send(Command.LuckyDraw, w => w.WriteByte(kind));

    /// <summary>Draws for the cards that the player has chosen.</summary>
    public void SendLuckyDraw(int cardCount) => Send(LuckyDrawMessage.Draw, w => w.WriteByte(cardCount));

    /// <summary>Asks how the gems in the cave are.</summary>
    public void RequestCave() => Send(VisitCaveMessage.Cave);

    public void TakeGemOut(int place) => Send(VisitCaveMessage.TakeGemOut, w => w.WriteByte(place));

    /// <param name="place">In the cave.</param>
    /// <param name="slot">In the bag.</param>
    /// <param name="years">How long it shall grow.</param>
    /// <param name="level">How far it has grown before.</param>
    /// <param name="pastYears">How long it has grown before.</param>
    public void PlantGem(int place, int slot, int years, int level, int pastYears) => Send(Command.PlantGem, w =>
    {
        w.WriteByte(place);
        w.WriteShort(slot);
        w.WriteInt(years);
        w.WriteInt(level);
        w.WriteInt(pastYears);
    });

    // Servers take these four answers, too. No question in the client leads to them.

    public void SendTextReply53(string text) => Send(Command.TextReplyA, w => w.WriteUTF(text));

    public void SendTextReply17(string text) => Send(Command.TextReplyB, w => w.WriteUTF(text));

    public void SendIntReply76(int value) => Send(Command.NumberReplyA, w => w.WriteInt(value));

    public void SendIntReply77(int value) => Send(Command.NumberReplyB, w => w.WriteInt(value));
}

using Vantora.Client;
using Vantora.Core;
using Vantora.Net;
using Vantora.World.Characters.Looks;
using Vantora.World.Effects;
using Vantora.World.Mobs;

namespace Vantora.Messages;

/// <summary>What the server lays on characters for a while: holds, other shapes, effects, icons.</summary>
internal sealed class CharacterStateHandlers(GameClient client) : IMessageHandlers
{
    /// <summary>Keeps what a character has.</summary>
    private const int Unchanged = -1;
    private const int On = 1;

    private Char Me => client.MyChar;

    public void Register(MessageTable table)
    {
        table.On(Command.TransformedLook, OnTransformedLook);
        table.On(Command.Fusion, OnFusion);
        table.On(Command.SkillHold, OnHold);
        table.On(InvisibilityMessage.LetGo, message => SetVisible(client.World.FindAnyone(message.ReadInt())));
        table.On(InvisibilityMessage.Vanished, OnVanished);
        table.On(Command.CharacterIcon, OnIcon);
        table.On(CharacterEffectMessage.Added, OnEffectAdded);
        table.On(CharacterEffectMessage.Removed, message => client.World.FindAnyone(message.ReadInt())?.Adornments.RemoveEffect(message.ReadShort()));
        table.On(CharacterEffectMessage.Cleared, message => client.World.FindAnyone(message.ReadInt())?.Adornments.DataEffects.Clear());
        table.On(Command.CharacterPercent, OnPercent);
        table.On(Command.TimedLabel, OnTimedLabel);
        table.On(Command.MapEffect, OnMapEffect);
    }

    private void OnTransformedLook(DataReader message)
    {
        int form = message.ReadByte();
        if (client.World.FindAnyone(message.ReadInt()) is not { } character)
            return;
        character.States.EndFusion();
        if (form == Unchanged)
        {
            character.Flags.TransformKind = 0;
            return;
        }

        int head = message.ReadShort(), body = message.ReadShort(), leg = message.ReadShort();
        character.Flags.TransformKind = message.ReadByte();
        character.Charge.StopShapeChange();
        if (head != Unchanged)
            character.Look.HeadId = head;
        if (body != Unchanged)
            character.Look.BodyId = body;
        if (leg != Unchanged)
            character.Look.LegId = leg;
    }

    private void OnFusion(DataReader message)
    {
        int kind = message.ReadByte();
        client.World.FindAnyone(message.ReadInt())?.States.StartFusion(kind);
    }

    /// <summary>Skills that bind characters and monsters.</summary>
    private void OnHold(DataReader message)
    {
        var change = (HoldChange)message.ReadByte();
        var target = (HoldTarget)message.ReadByte();
        if (target == HoldTarget.Monster)
            HoldMob(message, change);
        if (target != HoldTarget.Character)
            return;
        if (change == HoldChange.AllEnd)
        {
            client.World.FindAnyone(message.ReadInt())?.Holds.Clear();
            if (message.Available == 0)
                return;
        }

        int skill = message.ReadUnsignedByte();
        client.World.FindAnyone(message.ReadInt())?.Holds.Set(skill, change == HoldChange.Begins);
    }

    private void HoldMob(DataReader message, HoldChange change)
    {
        int skill = message.ReadUnsignedByte();
        if (client.World.FindMob(message.ReadByte()) is not { } mob)
            return;
        if (change == HoldChange.AllEnd)
            mob.Holds.Clear();
        else
            mob.Holds.Set(skill, change == HoldChange.Begins);
    }

    private void OnVanished(DataReader message)
    {
        if (client.World.FindAnyone(message.ReadInt()) is not { } character)
            return;
        character.Look.IsHeldByGiant = true;
        character.PutAt(message.ReadShort(), message.ReadShort());
    }

    /// <summary>A giant lets somebody go.</summary>
    private void SetVisible(Char? character)
    {
        if (character is null)
            return;
        character.Reappear();
        foreach (var other in client.World.Characters)
            (other as GiantBossChar)?.LetGo(character);
    }

    /// <summary>Icons may bring an order of frames of their own.</summary>
    private void OnIcon(DataReader message)
    {
        var character = client.World.FindAnyone(message.ReadInt());
        bool isOn = message.ReadByte() == On;
        if (character is null)
            return;
        if (!isOn)
        {
            character.Icon?.Dismiss();
            character.Icon = null;
            return;
        }

        var icon = character.Icon = new IconEffect(client, message.ReadShort());
        if (message.Available > 0 && message.ReadByte() > 0)
        {
            int[] frames = message.ReadArray(message.ReadByte(), m => (int)m.ReadByte());
            icon.SetFrames(frames, message.ReadShort(), message.ReadShort());
        }
    }

    private void OnEffectAdded(DataReader message)
    {
        var character = client.World.FindAnyone(message.ReadInt());
        if (character is null || client.IsLowGraphic)
            return;
        int effect = message.ReadShort();
        var layer = (EffectLayer)message.ReadByte();
        int loops = message.ReadByte(), passes = message.ReadShort();
        bool showAlways = message.ReadByte() != 0;
        var (dx, dy) = message.Available >= 2 ? (message.ReadByte(), message.ReadByte()) : ((sbyte)0, (sbyte)0);
        character.Adornments.AddEffect(new DataEffect(client, effect, character, layer, loops, passes, showAlways, dx, dy));
    }

    private void OnPercent(DataReader message)
    {
        if (client.World.FindChar(message.ReadInt()) is { } character)
            character.Vitals.KiPercent = message.ReadByte();
    }

    private void OnTimedLabel(DataReader message) =>
        Me.Flags.TimedLabel = new TimedLabel(client, message.ReadUTF(), message.ReadShort(), message.ReadShort(), message.ReadShort());

    private void OnMapEffect(DataReader message)
    {
        int loops = message.ReadByte();
        var layer = (EffectLayer)message.ReadByte();
        int effect = message.ReadUnsignedByte(), x = message.ReadShort(), y = message.ReadShort();
        client.World.DataEffects.Add(effect, x, y, layer, loops, message.Available >= 2 ? message.ReadShort() : -1);
    }
}

using Vantora.Draw;
using Vantora.World.Effects;

namespace Vantora.World;

/// <summary>One tick of everything on the map, and the order in which it is painted.</summary>
internal sealed partial class GameWorld
{
    private const int SwallowingMap = 128;

    private static readonly (int X, int Y)[] ShakeSteps = [(1, 1), (-1, -1), (1, -1), (-1, 1)];

    public void Update()
    {
        Camera.Update();
        if (Summon.HighestView is { } top)
            Camera.Y = Math.Min(Camera.Y, top);
        Characters.UpdateAll(static character => character.Update());
        Vehicles.UpdateAll(static vehicle => vehicle.Update());
        Update(client.MyChar, static me => me.Update());
        Update(DataEffects, static effects => effects.Update());
        Mobs.UpdateAll(static mob => mob.Update());
        Npcs.UpdateAll(static npc => npc.Update());
        Labels.UpdateAll(static label => label.Update());
        GroundItems.UpdateAll(static item => item.Update());
        Update(Effects, static effects => effects.Update());
        Update(Weather, static weather => weather.Update());
        Update(Background, static background => background.Update());
        Update(Tiles, static tiles => tiles.Update());
        Update(Screen, static screen => screen.Update());
        Update(SkillEffects, static effects => effects.Update());
    }

    /// <summary>From the sky to what is nearest to the eye.</summary>
    public void Paint(DrawContext g)
    {
        Magnify(g);
        Background.Paint(g);
        Background.PaintVeil(g);
        MoveToMap(g);

        Weather.PaintShips(g);
        DataEffects.Paint(g, EffectLayer.Back);
        Decorations.Paint(g, 1);
        GroundItems.PaintAll(g, static (item, g) => item.PaintRing(g));
        Tiles.Paint(g);
        Tiles.PaintWater(g);
        if (Map.MapId == SwallowingMap)
        {
            Characters.PaintAll(g, static (character, g) => PaintSwallowed(character, g));
            PaintSwallowed(client.MyChar, g);
        }

        Decorations.Paint(g, 2);
        Weather.PaintBack(g);
        SkillEffects.Paint(g, EffectLayer.Back);
        Effects.PaintFootprints(g);
        Vehicles.PaintAll(g, static (vehicle, g) => vehicle.PaintHole(g));
        Npcs.PaintAll(g, static (npc, g) => npc.Paint(g));

        g.Translate(0, Background.GroundOffsetY);
        Characters.PaintAll(g, static (character, g) => character.NamePlate.PaintShadow(g));
        client.MyChar.NamePlate.PaintShadow(g);
        DataEffects.Paint(g, EffectLayer.Middle);
        Mobs.PaintAll(g, static (mob, g) => mob.Paint(g));
        Vehicles.PaintAll(g, static (vehicle, g) => vehicle.Paint(g));
        Characters.PaintAll(g, static (character, g) => character.Paint(g));
        client.MyChar.Paint(g);
        GroundItems.PaintAll(g, static (item, g) => item.Paint(g));
        g.Translate(0, -Background.GroundOffsetY);

        Effects.Sparks.Paint(g);
        Effects.PaintOverlays(g);
        Decorations.Paint(g, 3);
        Npcs.PaintAll(g, static (npc, g) => npc.PaintName(g));
        DataEffects.Paint(g, EffectLayer.Front);
        g.Translate(0, -Background.GroundOffsetY);
        Npcs.PaintAll(g, static (npc, g) => PaintSpeech(npc, g));
        g.Translate(0, Background.GroundOffsetY);
        Characters.PaintAll(g, static (character, g) => PaintSpeech(character, g));
        PaintSpeech(client.MyChar, g);
        SkillEffects.Paint(g, EffectLayer.Middle);
        SkillEffects.Paint(g, EffectLayer.Front);
        Weather.PaintFront(g);
        Decorations.Paint(g, Decorations.NearestLayer);
        Labels.PaintAll(g, static (label, g) => label.Paint(g));
        Weather.PaintFog(g);
        Weather.PaintLight(g);
        Effects.Texts.Paint(g);
        PaintWhite(g);
        g.Reset();
    }

    /// <summary>What plays over the whole view, in front of everything that the player reads.</summary>
    public void PaintOnScreen(DrawContext g)
    {
        g.Reset();
        DataEffects.Paint(g, EffectLayer.Top);
        SkillEffects.Paint(g, EffectLayer.Top);
    }

    /// <summary>A part that fails never stops the others.</summary>
    private void Update<T>(T part, Action<T> update)
    {
        try
        {
            update(part);
        }
        catch (Exception e)
        {
            client.Log.Failure($"Updating the {typeof(T).Name}", e);
        }
    }

    /// <summary>A blast or a flash hides the world; the player still sees himself.</summary>
    private void PaintWhite(DrawContext g)
    {
        g.Reset();
        Screen.Paint(g);
        if (!Screen.IsScreenFlash || !Screen.IsWhite)
            return;
        Magnify(g);
        MoveToMap(g);
        g.Translate(0, Background.GroundOffsetY);
        client.MyChar.Paint(g);
    }

    /// <summary>Whom the boss of this map has swallowed looks out of it.</summary>
    private static void PaintSwallowed(Char character, DrawContext g)
    {
        if (character.Look.IsInvisible)
            character.Look.PaintHeadIcon(g, character.X, character.Y);
    }

    private static void PaintSpeech(Char character, DrawContext g) =>
        character.Speech?.Paint(g, character.X, character.Y - character.Height, character.Direction);

    private void Magnify(DrawContext g)
    {
        g.Reset();
        if (Camera.Zoom != 1)
            g.PushScale(Camera.Zoom, 0, 0);
    }

    private void MoveToMap(DrawContext g)
    {
        var (x, y) = Screen.ShakeTicks > 0 ? ShakeSteps[Screen.ShakeTicks % ShakeSteps.Length] : default;
        if (Screen.IsBlasting)
            x += client.Canvas.TickCount % 3 == 0 ? 3 : -3;
        g.Translate(x - Camera.X, y - Camera.Y);
    }
}

// Dims the screen but for a hole: what the tutorial points at. On a picture that covers the canvas.
name Interface/Spotlight
queue 3000
blend premultiplied
cull none
depth none
property _Dark 1
property _CentX 0.5
property _CentZ 0.5
property _Aspect 0.56
property _Length 0
property _LengthX 0
property _LengthY 0

// Lengths are shares of the screen's width, but for the height of a hole that has corners.
const float FEATHER = 0.01, CUT = 0.0104;

varying vec2 v_Place;

#vertex
void main()
{
    v_Place = a_Uv;
    gl_Position = e_ViewProjection * (e_World * vec4(a_Position, 1.0));
}

#fragment
uniform float _Dark;
uniform float _CentX;
uniform float _CentZ;
uniform float _Aspect;
uniform float _Length;
uniform float _LengthX;
uniform float _LengthY;

void main()
{
    vec2 away = (v_Place - vec2(_CentX, _CentZ)) * vec2(1.0, _Aspect);
    float gap = length(away) - _Length / 2.0;
    if (_LengthX > 0.0)
    {
        // Cut at the upper left and lower right, like a plate.
        vec2 side = vec2(_LengthX, _LengthY * _Aspect) / 2.0;
        vec2 beyond = abs(away) - side;
        float cut = (abs(away.x - away.y) - side.x - side.y + CUT) * 0.7071;
        gap = max(max(beyond.x, beyond.y), cut);
        gap = min(gap, max(cut, length(max(beyond, 0.0))) + min(max(beyond.x, beyond.y), 0.0));
    }

    o_Color = vec4(0.0, 0.0, 0.0, (1.0 - _Dark) * smoothstep(0.0, FEATHER, gap));
}

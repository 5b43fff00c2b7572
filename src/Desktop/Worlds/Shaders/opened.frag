in vec3 shade;
in vec3 sunny;
in vec3 inSun;

uniform sampler2D shadowMap;
uniform bool hasShadows;
// Centre of the opening in pixels, and one over its radius.
uniform vec3 opening;
// How far a pixel lies beyond the centre along the ground: the first part times its height on the screen, plus the second, per metre of depth, plus the third.
uniform vec3 beyond;
// Opacity in the middle of the opening.
uniform float opacity;
// Whether to draw only what is transparent, or only what is opaque.
uniform bool isEdge;

out vec4 colour;

void main()
{
    float outside = smoothstep(0.7, 1.0, distance(gl_FragCoord.xy, opening.xy) * opening.z);
    // What stands behind the centre hides nothing.
    float behind = smoothstep(0.0, 1.0, (beyond.x * gl_FragCoord.y + beyond.y) / gl_FragCoord.w + beyond.z);
    float share = max(max(outside, behind), opacity);
    if ((share < 1.0) != isEdge || share == 0.0)
        discard;
    float light = hasShadows ? min(exp2(inSun.z) * texture(shadowMap, inSun.xy).r, 1.0) : 1.0;
    colour = vec4(shade + sunny * light, share);
}

in vec3 place;
in vec3 shade;
in vec3 sunny;
in vec3 inSun;

uniform sampler2D shadowMap;
uniform bool hasShadows;
uniform vec3 viewer;
// The opening surrounds the line of sight from the viewer to its centre, up to the radius, in metres.
uniform vec3 centre;
uniform float radius;
// Height of the ground below the centre, in metres.
uniform float ground;
uniform float opacity;
// Whether to draw what lies inside the opening, with its soft edge, or what lies outside.
uniform bool isInside;

out vec4 colour;

void main()
{
    // Distance at which the line of sight through this pixel passes the centre.
    float aside = length(cross(normalize(place - viewer), centre - viewer));
    // What stands behind the centre or lies below it on the ground doesn't hide it, so it stays whole.
    float behind = dot(place.xz - centre.xz, normalize(centre.xz - viewer.xz));
    float outside = max(smoothstep(0.7 * radius, radius, aside), max(smoothstep(0.0, 1.0, behind), 1.0 - smoothstep(0.1, 0.25, place.y - ground)));
    if (isInside != (outside < 1.0))
        discard;
    float light = hasShadows ? min(exp2(inSun.z) * texture(shadowMap, inSun.xy).r, 1.0) : 1.0;
    colour = vec4(shade + sunny * light, mix(opacity, 1.0, outside));
}
